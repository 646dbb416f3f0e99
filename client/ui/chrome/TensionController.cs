/*
 * Switches between two displays on each update, judged by the remaining count in the user's
 * status, and updates just the one that is visible.
 */
namespace Quorel.Ui.Chrome;

/// <summary>Shows the troupe's steam, or for how many shows Full Steam still lasts.</summary>
public sealed class TensionController : Component
{
    [Authored] OthersController m_tensionMain = null!;
    [Authored] SceneObject m_actorsHighMain = null!;
    [Authored] Sprite m_actorsHighNum = null!;
    [Authored, Plays("Color_Base", "Color_Loop")] Animator m_spriteAnime = null!;

    public void OnUpdate()
    {
        // Until a status exists, both displays and the animation stay as they are.
        if (SysUser.User.u_status is not { } status) return;
        // The last remaining show, count 1, still counts as Full Steam; 0 brings the gauge back.
        bool isFullSteam = status.remaining_actorshigh >= 1;
        m_tensionMain.Object.Active = !isFullSteam;
        m_actorsHighMain.Active = isFullSteam;
        if (isFullSteam) Digits.Show([m_actorsHighNum], status.remaining_actorshigh, "Num_Gauge");
        else m_tensionMain.OnUpdate();
        m_spriteAnime.Play(isFullSteam ? "Color_Loop" : "Color_Base");
    }
}
