namespace Quorel.Features.Cards;

/// <summary>Shows a card's name and troupe, its lock, and how events favour the card.</summary>
public sealed class UIDialogCardDetailName : Component
{
    const string ClosedLock = "LockBtn_1", OpenLock = "LockBtn_0";
    const string AnimeLoop = "Loop", AnimeOnNormal = "On_Season", AnimeOnRevival = "On_SeasonR",
        SpriteNameSeason = "Badge_Season";

    [Authored] public Sprite m_spriteClass = null!, m_spriteLock = null!, m_boostNormal = null!, m_boostRevival = null!;
    [Authored] Label m_labelAct = null!, m_labelName = null!;
    [Authored] TouchArea m_colLock = null!;
    [Authored, Plays(AnimeLoop, AnimeOnNormal, AnimeOnRevival)] Animator m_boostAnime = null!;

    /// <summary>Whether the card was locked when the dialog opened.</summary>
    bool m_lock;
    bool WasLocked => m_lock;
    bool m_isLocked;
    Action<string?>? onSuccessLock;

    /// <summary>Whether the lock has changed since the dialog opened.</summary>
    public bool IsLockChange => m_isLocked != WasLocked;

    internal void Init(CardView view)
    {
        onSuccessLock = view.onSuccessLock;
        m_lock = view.isLock ?? false;
        changeSprite(WasLocked);
        m_colLock.Object.Active = view.isLock != null;
        if (view.u_card is { } ownCard) TouchEvents.Of(m_colLock).Click = _ =>
        {
            AppBasicCueSheet.ClickPlay();
            bool shallBeLocked = !m_isLocked;
            request(shallBeLocked, ownCard);
        };

        var card = SysMaster.GetCardObject(view.cardID)!;
        var season = UICardIcon.getSeason((Sys.TeamType)(SysMaster.GetCharaObject(card)?.team_type ?? 0));
        m_labelName.Text = Sys.GetFixedString(m_labelName, SysString.GetCardName(view.cardID),
            SysString.GetCharaFullName(card.chara_id)) ?? "";
        m_spriteClass.Name = $"Icon_Class0{(int)season}";
        m_labelAct.Text = Sys.GetFixedString(m_labelAct, card.section_id) ?? "";
        setSeason(SeasonSprites.Of(view.seasonBadges));
    }

    void changeSprite(bool isLock)
    {
        m_isLocked = isLock;
        m_spriteLock.Name = isLock ? ClosedLock : OpenLock;
    }

    /// <summary>Asks the server to change the lock. The button only changes when the server has agreed.</summary>
    void request(bool isLock, UCardObject card) =>
        SysRequestCardLock.Lock(card.card_no, isLock ? 1 : 0, SysRequest.OnSuccess(Calls.CardLock, answer =>
        {
            changeSprite(isLock);
            onSuccessLock?.Invoke(answer.hash);
        }));

    void setSeason(SeasonSprites badges)
    {
        m_boostAnime.Object.Active = !badges.IsEmpty;
        if (badges.IsEmpty) return;
        m_boostNormal.Name = SpriteNameSeason + badges.Season;
        m_boostRevival.Name = SpriteNameSeason + badges.Revival;
        const string bothInTurn = AnimeLoop;
        AnimatorHelper.Get(m_boostAnime).Play(badges switch
        {
            { Season: not null, Revival: not null } => bothInTurn,
            { Season: not null } => AnimeOnNormal, // the badge of an event alone
            _ => AnimeOnRevival, // the badge of an encore alone
        });
    }
}
