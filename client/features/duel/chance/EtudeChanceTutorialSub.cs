using static Quorel.Features.Tutorial.TutorialSubDef.ScreenType;

namespace Quorel.Features.Duel.Chance;

/// <summary>What the hat is about: pages for players to whom it comes for the first time.</summary>
public sealed class EtudeChanceTutorialSub(Tag tagName)
{
    /// <summary>Null for whoever has read them.</summary>
    readonly TutorialSubManager? m_tutorial = TutorialSubManager.Due(OhineriChance, tagName);

    public void DownloadResource() => m_tutorial?.DownloadResource();

    /// <summary>Until they are closed.</summary>
    public IEnumerator In()
    {
        if (m_tutorial == null) yield break;
        bool read = false;
        m_tutorial.Init();
        m_tutorial.In(() => read = true, true);
        while (!read) yield return null;
    }
}
