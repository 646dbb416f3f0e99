namespace Quorel.Features.Duel.Chance;

/// <summary>The animation of a hat that rolls in and comes towards the player.</summary>
public sealed class EtudeChanceCutin : Component
{
    public const string Path = "Prefab/UI/EtudeMain/EtudeMain_ChanceCutin";

    [Authored, Plays("Cutin_In", "Cutin_Out")] Animator m_all = null!;

    public IEnumerator Play()
    {
        m_all.Restart("Cutin_In");
        yield return Wait.Seconds(m_all.Length + 1);
        m_all.Restart("Cutin_Out");
        yield return Wait.Seconds(m_all.Length);
        Object.Discard();
    }
}
