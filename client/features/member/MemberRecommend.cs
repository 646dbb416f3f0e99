using SelectBoost = Quorel.Features.Member.MemberUnitLesson.SelectBoost;
using SelectSeason = Quorel.Features.Member.MemberUnitLesson.SelectSeason;

namespace Quorel.Features.Member;

/// <summary>A row of buttons, of which one is lit.</summary>
public sealed class ChoiceRow : Component
{
    [Authored] CommonSortButton[] m_choice = [];

    /// <summary>The lit one, from 0.</summary>
    public int Chosen
    {
        get;
        set
        {
            field = value;
            for (int i = 0; i < m_choice.Length; i++) m_choice[i].EnableButtonColor(i == value);
        }
    }

    protected override void Made()
    {
        for (int i = 0; i < m_choice.Length; i++)
        {
            int index = i;
            m_choice[i].SetDelegate(_ => Chosen = index);
        }
    }
}

/// <summary>What a cast for lessons shall be good for.</summary>
public sealed class MemberRecommendLesson : Component
{
    /// <summary>Missing while no event favours anybody in lessons.</summary>
    [Authored] ChoiceRow? m_eventBoost;
    [Authored] ChoiceRow m_season = null!;

    public SelectBoost Boost
    {
        get => m_eventBoost is { Chosen: 1 } ? SelectBoost.BoostMember : SelectBoost.All;
        set
        {
            if (m_eventBoost != null) m_eventBoost.Chosen = value == SelectBoost.BoostMember ? 1 : 0;
        }
    }

    public SelectSeason Season { get => (SelectSeason)m_season.Chosen; set => m_season.Chosen = (int)value; }
}

/// <summary>What a cast for shows shall be good for.</summary>
public sealed class MemberRecommendDigest : Component
{
    public enum SelectParam { Normal, Boost }
    public enum SelectAttribute { All, Comedy, Action, Serious }

    [Authored] ChoiceRow m_param = null!, m_attribute = null!;

    public SelectParam Param { get => (SelectParam)m_param.Chosen; set => m_param.Chosen = (int)value; }
    public SelectAttribute Attribute { get => (SelectAttribute)m_attribute.Chosen; set => m_attribute.Chosen = (int)value; }
}
