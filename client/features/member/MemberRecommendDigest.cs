namespace Quorel.Features.Member;

/// <summary>The content of a dialog that asks what a unit for shows shall be good at.</summary>
public sealed class MemberRecommendDigest : Component
{
    public enum SelectParam { Normal, Boost }
    public enum SelectAttribute { All, Comedy, Action, Serious }

    [Authored] ChoiceRow m_param = null!, m_attribute = null!;

    public SelectParam CurrentSelectParam
    {
        get => (SelectParam)m_param.ChosenIndex;
        set => m_param.ChosenIndex = (int)value;
    }
    public SelectAttribute CurrentSelectAttibute
    {
        get => (SelectAttribute)m_attribute.ChosenIndex;
        set => m_attribute.ChosenIndex = (int)value;
    }
}
