namespace Quorel.Features.Member;

/// <summary>The content of a dialog that asks what a unit for shows shall be good at.</summary>
public sealed class MemberRecommendDigest : Component
{
    public enum SelectParam { Normal, Boost }
    public enum SelectAttribute { All, Comedy, Action, Serious }

    [Authored] ChoiceRow m_param = null!, m_attribute = null!;

    public SelectParam CurrentSelectParam { get => (SelectParam)m_param.Chosen; set => m_param.Chosen = (int)value; }
    public SelectAttribute CurrentSelectAttibute
    {
        get => (SelectAttribute)m_attribute.Chosen;
        set => m_attribute.Chosen = (int)value;
    }
}
