using static Quorel.Features.Tutorial.TutorialSubDef.ScreenType;

namespace Quorel.Features.Duel.Chance;

/// <summary>The help about the bonus game with the hat, for players who see it for the first time.</summary>
public sealed class EtudeChanceTutorialSub(Tag tagName)
{
    /// <summary>The pages of the help; null when the player has read them before.</summary>
    readonly TutorialSubManager? m_tutorial = TutorialSubManager.CreateIfUnseen(OhineriChance, tagName);

    public void DownloadResource() => m_tutorial?.DownloadResource();

    /// <summary>Shows the help and waits until the player closes it.</summary>
    public IEnumerator In()
    {
        if (m_tutorial == null) yield break;
        m_tutorial.Init();
        yield return Wait.For(done => m_tutorial.In(done, reportsAsSeen: true));
    }
}
