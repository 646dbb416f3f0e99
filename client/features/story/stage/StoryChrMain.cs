namespace Quorel.Features.Story.Stage;

/// <summary>
/// A person on the stage: a picture with a changing face over it, movements, and marks beside the head.
/// </summary>
public sealed class StoryChrMain : Component
{
    const string Path_StoryMain = "Prefab/3D/StoryMain/", Path_Emotion = "Story_Emo{0:D2}";
    public const int OrdinaryFace = 1;
    static readonly Colour s_greyedOutTint = new(128, 128, 128);

    /// <summary>The tint of people who are greyed out: like evening light, since plain grey looks dusty.</summary>
    static readonly Colour s_greyedOutLight = new(74, 47, 92, 77);

    /// <summary>
    /// The part with all that is visible. It moves inwards when the stage is too narrow for the person.
    /// </summary>
    [Authored] public SceneObject fit = null!;
    [Authored] SceneObject m_linkEmo = null!;
    [Authored] SpriteDecal m_spriteDecal = null!;
    [Authored] Picture m_spriteRenderer = null!;
    [Authored, Plays("ChrAct_01", "ChrAct_02", "ChrAct_03", "ChrAct_Off")] Animator m_anime = null!;

    readonly List<StoryEmoMain> m_emoMains = [];
    StoryEmoMain? m_currentEmo;
    string m_path = "";
    bool m_isGreyedOut;

    public float default_z { get; set; }

    /// <summary>The depth at which the person stands while somebody else speaks.</summary>
    public float ZWhileGreyedOut { get => default_z; set => default_z = value; }
    public SpriteDecal spriteDecal => m_spriteDecal;
    public Picture spriteRenderer => m_spriteRenderer;

    bool isMove =>
        m_currentEmo is { IsPlay: true } || AnimatorHelper.Get(m_anime).IsPlay
            || StoryTweenManager.Get(Object).isPlaying;

    public void Init(string path, string path_face, Vector3 pos)
    {
        m_path = path;
        SetTexture();
        m_spriteDecal.Atlas = path_face.IsNullOrWhiteSpace()
            ? null
            : AppResourceManager.Load<Atlas>(path_face, AppSceneStoryMain.TagName);
        if (m_spriteDecal.Atlas != null) SetFace(OrdinaryFace);
        Object.Position = pos;
        // Pictures look to the right. On the right side they are mirrored, so that people look at each other.
        bool isMirrored = pos.X > 0;
        Object.Scale = new(isMirrored ? -1 : 1, 1, 1);
        ZWhileGreyedOut = pos.Z;
        m_spriteRenderer.Material?.Set("_Dusk", s_greyedOutLight);
        SetGreyedOut(isGreyedOut: false, isForBareStage: false);
    }

    public void SetTexture()
    {
        if (m_path.IsNullOrWhiteSpace()) StoryEngine.Log("パスが設定されていません.", "white");
        else if (m_spriteDecal.Texture != null) StoryEngine.Log("テクスチャーが設定済です.", "white");
        else
        {
            StoryEngine.Log($"load texture : {Object.Name}", "white");
            m_spriteDecal.Texture = StoryEngine.Current.GetTexture(m_path);
        }
    }

    public void SetFace(int face_no)
    {
        if (m_spriteDecal.Texture == null)
        {
            m_spriteDecal.SpriteLink = null;
            m_linkEmo.Position = m_spriteDecal.Object.Position; // marks appear beside the face
        }
        const int faceDigits = 2; // each sprite's name ends in the number of its face
        if (m_spriteDecal.Atlas?.Sprites.FirstOrDefault() is { Name: { Length: > faceDigits } name })
            m_spriteDecal.SpriteName = $"{name[..^faceDigits]}{face_no:00}";
    }

    /// <summary>Does nothing: the picture is kept for the person's next entrance.</summary>
    public void Release() { }

    public void FadeIn(string waitType, float fadeTime)
    {
        m_spriteRenderer.Alpha = 0;
        StoryEngine.Current.fadeManager.Fade(waitType, StoryFadePlayer.FadeType.FadeIn, m_spriteRenderer, fadeTime);
    }

    public void FadeOut(string waitType, float fadeTime) =>
        StoryEngine.Current.fadeManager.Fade(waitType, StoryFadePlayer.FadeType.FadeOut, m_spriteRenderer, fadeTime,
            () =>
            {
                Release();
                Object.Active = false;
            });

    /// <param name="isForBareStage">Whether the state lasts only until <see cref="RestoreGrey"/>.</param>
    public void SetGreyedOut(bool isGreyedOut, bool isForBareStage)
    {
        if (isGreyedOut && isMove) return;
        if (!isForBareStage) m_isGreyedOut = isGreyedOut;
        m_spriteRenderer.Tint = (isGreyedOut ? s_greyedOutTint : Colour.White) with { A = m_spriteRenderer.Tint.A };
        // People who aren't grey stand in front of those who are.
        const float speakerZDivisor = 100;
        float speakerZ = ZWhileGreyedOut / speakerZDivisor;
        if (!isForBareStage) Object.Position = Object.Position with { Z = isGreyedOut ? ZWhileGreyedOut : speakerZ };
    }

    [ForPatches] public void LoadGreyedOut() => RestoreGrey();

    /// <summary>Gives the person back the grey, or the full colours, from before the bare stage.</summary>
    public void RestoreGrey() => SetGreyedOut(m_isGreyedOut, isForBareStage: false);

    public void PlayJump(string waitType, string animeName)
    {
        SetGreyedOut(isGreyedOut: false, isForBareStage: false);
        StoryEngine.Current.animationManager.Play(waitType, m_anime, animeName, () => m_anime.Play("ChrAct_Off"));
    }

    public void PlayEmotion(string waitType, int emotion_no, bool isOnRightSide, bool isMirroredBack)
    {
        string name = string.Format(Path_Emotion, emotion_no);
        foreach (var oldMark in m_emoMains) oldMark.Object.Active = oldMark.Object.Name == name;
        var mark = m_emoMains.Find(one => one.Object.Name == name);
        if (mark == null)
        {
            var markObject = AppUIManager.CreateInstance(Path_StoryMain + name, m_linkEmo, AppSceneStoryMain.TagName);
            markObject.Name = name;
            mark = markObject.FindFirst<StoryEmoMain>();
            if (mark == null) return;
            mark.Init(emotion_no);
            m_emoMains.Add(mark);
        }
        m_currentEmo = mark;
        mark.SetPosition(isOnRightSide, isMirroredBack);
        SetGreyedOut(isGreyedOut: false, isForBareStage: false);
        mark.Play(waitType, mark.Off);
    }

    public void StopEmotion()
    {
        foreach (var mark in m_emoMains) mark.Stop();
    }
}
