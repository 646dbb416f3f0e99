using static Quorel.Text.FixedStringAppStringD_Push.ID;
using Push = Quorel.Text.FixedStringAppStringD_Push.ID;

namespace Quorel.Platform;

/// <summary>
/// Notifies the player outside the game when a stamina is full again, in the words of the player's favourite. While the
/// game runs it sends the notices itself. At its end it leaves the rest to the device.
/// </summary>
public sealed class LocalNotificationsManager : SingletonComponent<LocalNotificationsManager>
{
    public sealed record Notice(int Id, DateTimeOffset DueTime, string Title, string Text);

    const int LpFull = 1, SpFull = 2;

    /// <summary>The character whose words are used when the player's favourite has none.</summary>
    const int DefaultCharacter = (int)Sys.CharaID.Nell;

    readonly List<Notice> m_notices = [];
    bool m_hasCancelledEarlier;
    Dictionary<int, string>? m_lpMessageDic, m_spMessageDic;

    /// <summary>
    /// Groups of characters, each with the texts for full LP and full SP of its first character. The next texts belong
    /// to the next characters.
    /// </summary>
    static readonly (int[] Characters, Push Lp, Push Sp)[] s_noticeTexts =
    [
        ([1, 2, 3, 4, 5, 6], Pu_Text04, Pu_Text31), ([11, 12, 13, 14, 15, 16], Pu_Text10, Pu_Text37),
        ([21, 22, 23, 24, 25, 26], Pu_Text16, Pu_Text43), ([31, 32, 33, 34, 35, 36], Pu_Text22, Pu_Text49),
        ([41, 43, 44], Pu_Text28, Pu_Text55),
        ([71, 72, 73, 74, 75, 76, 77, 78, 79, 80, 81, 82], Pu_Text58, Pu_Text70),
        // These characters share their texts with characters in the rows above.
        ([7], Pu_Text21, Pu_Text48), ([8, 9, 10, 17, 18, 19], Pu_Text22, Pu_Text49), ([20], Pu_Text29, Pu_Text56),
    ];

    /// <summary>The notices that are still to come.</summary>
    public IReadOnlyList<Notice> Notices => m_notices;

    /// <param name="id">1 for full LP, 2 for full SP.</param>
    public void LocalPushReservation(int seconds, int id)
    {
        m_lpMessageDic ??= BuildMessages(row => row.Lp);
        m_spMessageDic ??= BuildMessages(row => row.Sp);
        if (SysOption.GetOptionPush() != 1) return;
        var texts = id switch { LpFull => m_lpMessageDic, SpFull => m_spMessageDic, _ => [] };
        var text = texts.GetValueOrDefault(Favourite) ?? texts.GetValueOrDefault(DefaultCharacter, "");
        m_notices.Add(new(id, Scene.Current.Clock.Now.AddSeconds(seconds), Pu_Title.Text(), text));
    }

    public void LocalPushCancel(int id)
    {
        CancelEarlierNotices();
        m_notices.RemoveAll(notice => notice.Id == id);
    }

    public void LocalPushCancel()
    {
        CancelEarlierNotices();
        m_notices.Clear();
    }

    /// <summary>Cancels the notices that an earlier run has left to the device, once this run has its own.</summary>
    void CancelEarlierNotices()
    {
        if (m_hasCancelledEarlier) return;
        m_hasCancelledEarlier = true;
        Scene.Current.Device.CancelNotices();
    }

    protected override void onDestroy()
    {
        foreach (var notice in m_notices)
            Scene.Current.Device.NotifyAt(notice.DueTime, notice.Id, notice.Title, notice.Text);
    }

    protected override void Tick(float step)
    {
        if (m_notices.Count == 0) return;
        // Stamina grows while the computer sleeps, too.
        var now = Scene.Current.Clock.Now;
        for (int i = m_notices.Count - 1; i >= 0; i--)
        {
            if (m_notices[i].DueTime > now) continue;
            Scene.Current.Device.Notify(m_notices[i].Title, m_notices[i].Text);
            m_notices.RemoveAt(i);
        }
    }

    static Dictionary<int, string> BuildMessages(Func<(int[] Characters, Push Lp, Push Sp), Push> firstTextOf) =>
        s_noticeTexts
        .SelectMany(row => row.Characters.Select((character, i) => (character, text: firstTextOf(row) + i)))
        .ToDictionary(static message => message.character, static one => one.text.Text());

    /// <summary>The character of the first card in the player's favourite line-up, or 0.</summary>
    static int Favourite =>
        SysUser.Instance.u_deck_favorite?.FirstOrDefault()?.card_no_1 is { } number
        && SysUser.Instance.u_card?.FirstOrDefault(card => card.card_no == number) is { } card
            ? SysMaster.GetCardObject(card.card_id)?.chara_id ?? 0 : 0;
}
