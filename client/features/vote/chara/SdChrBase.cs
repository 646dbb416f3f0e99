namespace Quorel.Features.Vote.Chara;

/// <summary>A candidate as a small figure. Its parent on the page turns it and holds its shadow.</summary>
public abstract class SdChrBase
{
    readonly CharactorSdScript m_sdScript;
    readonly SceneObject m_figurePlace;
    SceneObject? m_eff01, m_body;

    protected SdChrBase(SceneObject parent)
    {
        m_figurePlace = parent;
        m_sdScript = AppUIManager.CreateInstance<CharactorSdScript>(SysPath.SdChr.Prefab.SdChr,
            parent, AppSceneEventVoteChrMain.TagName);
        m_sdScript.Object.Name = "SdChr01";
    }

    protected static AppSceneEventVoteChrMain.EventData Data => AppSceneEventVoteChrMain.Instance!.Data!;

    public void SetTexture(Texture? texture) => m_sdScript.SetTexture(texture);
    [ForPatches] public Texture? GetTexture() => m_sdScript.GetTexture();
    [ForPatches] public void SetActive(bool isActive) => m_sdScript.Object.Active = isActive;

    /// <summary>Gives the figure something to hold in its farther hand. Further calls return the same object.</summary>
    public SceneObject SetBody(string path) =>
        HeldThing ??= AppUIManager.CreateInstance(path, FartherArm, AppSceneEventVoteChrMain.TagName);

    SceneObject? HeldThing { get => m_body; set => m_body = value; }
    SceneObject FartherArm => m_sdScript.ctrlPelvis!.FindNamed("ArmFar")!;

    /// <summary>Adds an effect that floats beside the figure. Further calls return the same object.</summary>
    public SceneObject SetEff01(string path) =>
        m_eff01 ??= AppUIManager.CreateInstance(path, PlaceOfEffect, AppSceneEventVoteChrMain.TagName);

    SceneObject PlaceOfEffect => m_sdScript.linkEff01Obj!;

    public void PlayAngle(string name) => Play(m_figurePlace.Get<Animator>(), name); // turns the figure
    public void PlayAct(string name) => Play(m_sdScript.ctrlActAnimator, name);
    public void PlayFace(string name) => Play(m_sdScript.ctrlFaceAnimator, name);
    public void PlayShadow(string name) => Play(m_figurePlace.FindChild("Shadow")?.Get<Animator>(), name);

    public virtual void In() { }
    public virtual void Out() { }

    static void Play(Animator? animator, string name)
    {
        if (animator == null) return;
        var anime = AnimatorHelper.Get(animator);
        anime.Stop();
        anime.Play(name);
    }
}
