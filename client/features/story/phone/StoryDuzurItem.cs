namespace Quorel.Features.Story.Phone;

/// <summary>
/// A post in the photo feed: a photo in a round window, with a few words below. When the player waves at the photo, its
/// owner is heard.
/// </summary>
public sealed class StoryDuzurItem : Component
{
    /// <summary>The person who has posted the photo.</summary>
    [Authored]
    public sealed class DuzurChara
    {
        public Picture m_texture = null!;
        public Label m_label = null!;
    }

    [Authored]
    public sealed class DuzurImg
    {
        public Picture m_texture = null!;
    }

    /// <summary>The hand with which the player waves, and the number of waves.</summary>
    [Authored]
    public sealed class DuzurMenuIcon
    {
        const string StillHandSprite = "DuzurIcon01_1", WavingHandSprite = "DuzurIcon01_2";

        public TouchArea m_boxCollider = null!;
        public Sprite m_sprite = null!;
        public Label m_label = null!;

        /// <summary>The number of waves, without the player's own one.</summary>
        int m_good;

        /// <summary>Whether the player has waved at the photo.</summary>
        public bool IsGood { get; private set; }

        public void Init(int waveCount, bool hasWaved, Action playVoice)
        {
            m_good = waveCount;
            SetGoodBack(waveCount, hasWaved);
            TouchEvents.Of(m_boxCollider).Click = _ =>
            {
                bool hasWaved = !IsGood;
                SetGoodBack(m_good, hasWaved);
                if (hasWaved) playVoice();
            };
        }

        public void SetGoodBack(int waveCount, bool hasWaved)
        {
            IsGood = hasWaved;
            m_sprite.Name = hasWaved ? WavingHandSprite : StillHandSprite;
            m_label.Text = SysString.CreateSeparatedString(waveCount + (hasWaved ? 1 : 0));
        }
    }

    [Authored]
    public sealed class DuzurMsg
    {
        public Label m_labelMsg = null!, m_labelTag = null!;
    }

    [Authored, Plays("DuzurItem_In", "DuzurItem_On", "DuzurItem_Off")] Animator m_animator = null!;
    [Authored] DuzurChara m_duzurChara = null!;
    [Authored] DuzurMsg m_duzurMsg = null!;
    [Authored] DuzurMenuIcon m_duzurMenuIcon = null!;
    [Authored] DuzurImg m_duzurImg = null!;
    [Authored] SceneObject m_card = null!;

    public StoryDuzurManager.DuzurItemInfo StoryDuzurItemInfo { get; private set; } = null!;
    public bool IsDisplay { get; private set; }
    public bool IsGood => m_duzurMenuIcon.IsGood;

    public void Init(StoryDuzurManager.DuzurItemInfo info)
    {
        StoryDuzurItemInfo = info;
        m_duzurImg.m_texture.Texture = Load(info.ImgPath);
        m_duzurMenuIcon.Init(info.Good, info.IsGood, info.PlayVoice);
        m_duzurChara.m_texture.Texture = Load(info.IconPath);
        m_duzurChara.m_label.Text = info.CharaName;
        m_duzurMsg.m_labelMsg.Text = info.Comment;
        m_duzurMsg.m_labelTag.Text = info.HashTag;

        static Texture? Load(string path) => path == "" ? null : StoryEngine.Current.GetTexture(path);
    }

    public void SetGood(int waveCount, bool hasWaved) => m_duzurMenuIcon.SetGoodBack(waveCount, hasWaved);

    public void In(Action? finishDel) => Play("DuzurItem_In", finishDel);
    public void On(Action? finishDel) => Play("DuzurItem_On", finishDel);

    void Play(string state, Action? finishDel) => m_animator.Restart(state, () =>
    {
        IsDisplay = true;
        finishDel?.Invoke();
    });

    /// <param name="distance">How far the post is from the middle: 0 there, 1 for the next post. Only the words of the
    /// post in the middle are shown.</param>
    public void Fade(float opacity, float distance)
    {
        (Object.Get<Opacity>() ?? Object.Add<Opacity>()).Value = opacity;
        bool isNearestToMiddle = distance < 0.5f;
        m_card.Active = isNearestToMiddle;
    }
}
