/*
 * Runs the card swap that may follow a duel, as coroutines. CutIn plays the rolling hat on its
 * own; Play deals the cards, lets the player mark some, sends the marks to the server and then
 * shows the hand from its answer. Play doesn't test whether there is a hand, so IsTipping must be
 * true before it is called. The decision is stored in a field that is not cleared, so an instance
 * serves for one Play.
 */
using System.Collections;
using Quorel.Features.Tutorial;
using Words = Quorel.Text.FixedStringAppStringEtudeMain.ID;

namespace Quorel.Features.Duel;

/// <summary>
/// The hat goes round: four cards, any of which can be swapped, once. What they are worth the server says; it pays when the player has decided.
/// </summary>
public sealed class EtudeChanceMain : Component
{
    public const string Path = "Prefab/UI/EtudeMain/EtudeMain_Chance", CutinPath = "Prefab/UI/EtudeMain/EtudeMain_ChanceCutin",
        RewardPath = "Prefab/UI/EtudeMain/EtudeMain_Chance_Reward",
        ResultPath = "Prefab/UI/EtudeMain/EtudeMain_Chance_Result";
    const string Tag = AppSceneEtudeMain.TagName;

    /// <summary>Seconds between two cards, to turn, to leave, and to notice each other.</summary>
    const float Next = 0.1f, Lands = 0.35f, Turns = 0.4f, Leaves = 0.25f, Notices = 1;

    [Authored, Plays("Off", "In")] Animator m_hat = null!;
    [Authored] EtudeChanceCardIcon[] m_card = [];
    [Authored] CommonButton m_btnChange = null!;
    [Authored] SceneObject m_hint = null!;

    bool m_decided;

    /// <summary>The hat comes only after some victories, and with a card for each place.</summary>
    static int[]? Tossed => AppSceneEtudeMain.Started is { tipping_flag: 1, tipping_chara_icon_list: { Length: 4 } hand } ? hand : null;
    public static bool IsTipping => Tossed != null;

    /// <summary>
    /// Read from the store at each use, so it is the answer to this swap only once the request has
    /// called back.
    /// </summary>
    static Comm.Core.Api.Tipping.Change.Response.Main? Answer => ApiCommManager.Instance!.DataStoreReader.TippingChange?.body;

    /// <summary>The rolling hat, and then what is in it.</summary>
    public static IEnumerator CutIn()
    {
        AppSceneEtudeMain.PlaySe(18);
        var cutin = AppUIManager.CreateInstance(CutinPath, App.UI.Front, Tag);
        var hat = cutin.First<Animator>()!;
        hat.Restart("Cutin_In");
        // Length is read after Restart, so it is meant for the state that has just begun. The
        // extra second leaves the hat in view before it goes.
        yield return Wait.Seconds(hat.Length + 1);
        hat.Restart("Cutin_Out");
        yield return Wait.Seconds(hat.Length);
        cutin.Discard();
    }

    /// <param name="guide">What a player reads the first time.</param>
    public IEnumerator Play(int event_id, TutorialSubManager? guide)
    {
        var hand = Tossed!;
        // Hidden until the cards lie open and the guide has been read, so that nobody can decide
        // earlier.
        m_hint.Active = m_btnChange.Object.Active = false;
        m_btnChange.SetDelegate(_ => m_decided = true);
        // The hand has exactly four entries, so m_card must not have more places than that.
        for (int i = 0; i < m_card.Length; i++)
        {
            m_card[i].Show(hand[i]);
            // The button's label follows the marks: whenever a card reports a touch, ShowMarks
            // looks at all of them again.
            m_card[i].Listen(ShowMarks);
            m_card[i].CanBeTouched = false;
        }
        m_hat.Restart("In");
        yield return Wait.Seconds(m_hat.Length);
        yield return cardIn(m_card);
        if (guide != null)
        {
            bool read = false;
            guide.Init();
            guide.In(() => read = true, true);
            while (!read) yield return null;
        }

        m_hint.Active = m_btnChange.Object.Active = true;
        foreach (var card in m_card) card.CanBeTouched = true;
        // Gives the button its first label, before any card has been touched.
        ShowMarks();
        while (!m_decided) yield return null;
        // Everything is locked before the request goes out. cardOut reads the marks again after
        // the answer, and they must still be the ones that were sent.
        m_hint.Active = m_btnChange.Object.Active = false;
        foreach (var card in m_card) card.CanBeTouched = false;

        bool answered = false;
        // With the first and third of four cards marked, the bits grow 1, 2, 5, 10, so 10 is sent.
        // Without marks 0 is sent, and the request is still made, since the rewards come with its
        // answer.
        SysRequestTipping.Change(event_id, BitsOf(m_card.Select(static card => card.IsChange)), SysRequest.Then(() => answered = true));
        while (!answered) yield return null;
        yield return SysDownload.Gained(Answer?.tipping_list?.item_event_info, Tag);
        // If the answer has no list of cards, the old hand is shown again.
        yield return cardOut(Answer?.tipping_chara_icon_list ?? hand);
    }

    /// <summary>The first card is the highest bit.</summary>
    public static int BitsOf(IEnumerable<bool> marked) => marked.Aggregate(0, static (bits, one) => bits << 1 | (one ? 1 : 0));

    /// <summary>Everybody of whom there are two or more.</summary>
    public static bool[] hitCharaIds(int[] hand) => [.. hand.Select(one => hand.Count(other => other == one) > 1)];

    void ShowMarks() => m_btnChange.SetLabel(AppSceneEtudeMain.Say(m_card.Any(static card => card.IsChange) ? Words.Etm_Chance06 : Words.Etm_ChanceKeep));

    IEnumerator cardIn(IReadOnlyCollection<EtudeChanceCardIcon> cards)
    {
        // Happens when no card was swapped; the waits and the sound are left out then.
        if (cards.Count == 0) yield break;
        foreach (var card in cards)
        {
            card.In();
            yield return Wait.Seconds(Next);
        }
        yield return Wait.Seconds(Lands);
        // The cards arrive one by one but turn together, with one sound. Four cards take 4 × 0.1 +
        // 0.35 + 0.4 = 1.15 seconds.
        foreach (var card in cards) card.Open();
        AppSceneEtudeMain.PlaySe(15);
        yield return Wait.Seconds(Turns);
    }

    IEnumerator cardOut(int[] hand)
    {
        // ToList fixes who leaves before Show gives the cards new faces, so exactly these come in
        // again below.
        var leaving = m_card.Where(static card => card.IsChange).ToList();
        foreach (var card in leaving) card.Out();
        if (leaving.Count > 0) yield return Wait.Seconds(Leaves);
        // Cards that were kept are set from the new hand too, so all places show what the server
        // says.
        for (int i = 0; i < m_card.Length; i++) m_card[i].Show(hand[i]);
        yield return cardIn(leaving);
        // A hand of 7, 3, 7, 5 gives true, false, true, false, so the first and third card shine.
        bool[] alike = hitCharaIds(hand);
        for (int i = 0; i < m_card.Length; i++) if (alike[i]) m_card[i].Shine();
        yield return Wait.Seconds(Notices);
    }
}
