using Answer = Comm.Core.Api.Tipping.Change.Response.Main;

namespace Quorel.Features.Duel.Chance;

/// <summary>
/// The bonus game with the hat: four cards, any of which the player can swap, once. The server decides what the cards
/// are worth, and pays after the swap.
/// </summary>
public sealed class EtudeChanceMain : Component
{
    public const string Path = "Prefab/UI/EtudeMain/EtudeMain_Chance";

    [Authored, Plays("Off", "In", "Out")] Animator m_hat = null!;
    [Authored] CommonButton m_btnChange = null!;
    [Authored] SceneObject m_hint = null!;

    EtudeChanceCardIconGroup m_icons = null!;
    bool m_decided;

    /// <param name="paid">Called with the server's answer, which has the rewards.</param>
    public IEnumerator Play(int event_id, EtudeChanceTutorialSub guide, Action<Answer> paid)
    {
        m_icons = Object.Get<EtudeChanceCardIconGroup>()!;
        var hand = EtudeChanceManager.Tossed!;
        m_btnChange.SetDelegate(_ => m_decided = true);
        m_icons.Setting(hand, ShowMarks);
        Ask(false);
        m_hat.Restart("In");
        yield return Wait.Seconds(m_hat.Length);
        yield return m_icons.In();
        yield return guide.In();

        Ask(true);
        ShowMarks();
        while (!m_decided) yield return null;
        Ask(false);

        Answer? answer = null;
        SysRequestTipping.Change(event_id, m_icons.CardBit,
            SysRequest.Then(Calls.TippingChange, heard => answer = heard));
        while (answer == null) yield return null;
        paid(answer);
        yield return SysDownload.Gained(answer.tipping_list?.item_event_info, AppSceneEtudeMain.TagName);
        hand = answer.tipping_chara_icon_list ?? hand;
        yield return m_icons.Change(hand);
        yield return m_icons.Result(hand);
        // The hat leaves only to come back at once and be tipped over.
        m_hat.Restart("Out");
    }

    void Ask(bool on)
    {
        m_hint.Active = m_btnChange.Object.Active = on;
        m_icons.Enable(on);
    }

    void ShowMarks() => m_btnChange.SetLabel((m_icons.CardBit != 0 ? Etm_Chance06 : Etm_ChanceKeep).Text());
}
