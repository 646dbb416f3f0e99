namespace Quorel.Features.Casting;

/// <summary>
/// The animation before a show, a duel or an outing that presents up to three link skills of the cast.
/// </summary>
public sealed class LinkSkillCutIn : Component
{
    public const string Path = "Prefab/UI/DigestMain/DigestMain_LinkSkill";

    /// <summary>The seconds between the appearance of one row and the next.</summary>
    const float RowDelay = 0.16f;

    /// <summary>The seconds in which the player can read the rows.</summary>
    const float ReadingTime = 1.5f;

    /// <summary>The height of a row, in units of the interface.</summary>
    const float RowHeight = 132;

    [Authored, Plays("Off", "In", "Out")] Animator m_title = null!;
    [Authored] DigestCLinkSkillPaneMain[] m_panel = [];
    int m_rowCount;

    /// <summary>Creates the animation; null when the cast has no link skill.</summary>
    /// <param name="cards">The card ids of the five actors and the guest.</param>
    public static LinkSkillCutIn? Create(DigestData.Info info, int[] cards, Tag tagName)
    {
        if (info.Deck.skillLinlList is not { Count: > 0 } skills) return null;
        var cutIn = AppUIManager.CreateInstance<LinkSkillCutIn>(Path, App.UI.Main, tagName);
        cutIn.m_rowCount = Math.Min(cutIn.m_panel.Length, skills.Count);
        for (int i = 0; i < cutIn.m_panel.Length; i++)
        {
            cutIn.m_panel[i].Object.Active = i < cutIn.m_rowCount;
            if (i >= cutIn.m_rowCount) continue;
            cutIn.m_panel[i].Object.Position = new(0, ((cutIn.m_rowCount - 1) / 2f - i) * RowHeight, 0);
            cutIn.m_panel[i].Show(skills[i], cards, info.BasicInfo.attrType, tagName);
        }
        return cutIn;
    }

    public IEnumerator Play()
    {
        m_title.Restart("In");
        for (int i = 0; i < m_rowCount; i++)
        {
            m_panel[i].Play("In");
            yield return Wait.Seconds(RowDelay);
        }
        yield return Wait.Seconds(ReadingTime);
        for (int i = 0; i < m_rowCount; i++) m_panel[i].Play("Out");
        m_title.Restart("Out");
        yield return Wait.Seconds(RowDelay);
    }
}
