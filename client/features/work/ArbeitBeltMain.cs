namespace Quorel.Features.Work;

/// <summary>A belt over the whole screen, with which a shift begins and ends.</summary>
public sealed class ArbeitBeltMain : Component
{
    public const string PathStart = "Prefab/UI/ArbeitMain/ArbeitMain_Start", PathFinish = "Prefab/UI/ArbeitMain/ArbeitMain_Finish";

    [Authored, Plays("InOut")] Animator m_anime = null!;

    public void InOut(Action? finish = null)
    {
        Object.Active = true;
        var anime = AnimatorHelper.Get(m_anime);
        anime.Stop();
        anime.Play("InOut", _ =>
        {
            Object.Active = false;
            finish?.Invoke();
        });
    }
}
