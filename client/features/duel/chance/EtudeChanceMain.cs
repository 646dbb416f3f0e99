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

    /// <param name="onRewarded">Called with the server's answer, which has the rewards.</param>
    public IEnumerator Play(int event_id, EtudeChanceTutorialSub guide, Action<Answer> onRewarded)
    {
        m_icons = Object.Get<EtudeChanceCardIconGroup>()!;
        var hatCards = EtudeChanceManager.HatCards!;
        m_icons.Setting(hatCards, UpdateButtonText);
        EnableChoice(false);
        m_hat.Restart("In");
        yield return Wait.Seconds(m_hat.Length);
        yield return m_icons.In();
        yield return guide.In();

        EnableChoice(true);
        UpdateButtonText();
        yield return Wait.For(done => m_btnChange.SetDelegate(_ => done()));
        EnableChoice(false);

        Answer? answer = null;
        int markedCards = m_icons.CardBit;
        SysRequestTipping.Change(event_id, markedCards,
            SysRequest.OnSuccess(Calls.TippingChange, reply => answer = reply));
        while (answer == null) yield return null;
        onRewarded(answer);
        yield return SysDownload.DownloadGained(answer.tipping_list?.item_event_info, AppSceneEtudeMain.TagName);
        hatCards = answer.tipping_chara_icon_list ?? hatCards;
        yield return m_icons.Change(hatCards);
        yield return m_icons.Result(hatCards);
        // The hat leaves the window. It comes back at once in another animation, in which the hat is tipped over.
        m_hat.Restart("Out");
    }

    void EnableChoice(bool isOn)
    {
        m_hint.Active = m_btnChange.Object.Active = isOn;
        m_icons.Enable(isOn);
    }

    void UpdateButtonText() => m_btnChange.SetLabel((m_icons.IsAnyMarked ? Etm_Chance06 : Etm_ChanceKeep).Text());
}
