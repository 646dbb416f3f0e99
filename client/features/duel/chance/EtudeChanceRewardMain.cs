namespace Quorel.Features.Duel.Chance;

/// <summary>
/// The end of the bonus game after a duel: the hat tips over and spills the rewards that were in it.
/// </summary>
public sealed class EtudeChanceRewardMain : Component
{
    public const string Path = "Prefab/UI/EtudeMain/EtudeMain_Chance_Reward";

    [Authored, Plays("In")] Animator m_all = null!;

    public IEnumerator Play()
    {
        m_all.Restart("In");
        yield return Wait.Seconds(m_all.Length + 1);
        Object.Discard();
    }
}
