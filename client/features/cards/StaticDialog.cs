using SeasonBadges = System.Collections.Generic.List<Quorel.Ui.Cards.UICardIcon.SeasonBadge>;

namespace Quorel.Features.Cards;

/// <summary>
/// Shows everything about a card, from any screen: the game keeps one dialog for it. A caller is told when it has
/// opened and closed, unless the screen has changed since. Before the player's data has come, nothing opens.
/// </summary>
public sealed class StaticDialog : SingletonComponent<StaticDialog>, IPersistentUi
{
    public static readonly Tag TagName = new("StaticDialog");
    const App.UI CardDetailLayer = App.UI.Fore;

    UIDialogCardDetail m_cardDetail = null!;
    Action? CardDetail_OnOut;
    ObjectDelegate? CardDetail_OnIn;

    /// <summary>Makes the dialog once; it stays until the player goes back to the start.</summary>
    public static void Create()
    {
        if (Instance != null) return;
        var holder = new SceneObject(nameof(StaticDialog), AppUIManager.Instance!.Object);
        AppTagManager.Attach(holder, TagName);
        holder.Add<StaticDialog>();
    }

    protected override void onAwake()
    {
        // Read late: who opened the dialog last is told.
        m_cardDetail = UIDialogManager.CreateCardDetail(() => CardDetail_OnOut?.Invoke(), CardDetailLayer, TagName);
        m_cardDetail.Object.Active = false;
        AppSceneManager.Follow(this);
    }

    public void ChangeScene() => (CardDetail_OnIn, CardDetail_OnOut) = (null, null);

    public void UnloadResource()
    {
        AppTagManager.ReleaseTags(TagName);
        Object.Discard();
    }

    /// <param name="parameter_coefficient">The factor with which an event favours the card.</param>
    public static void CardDetail_InUserCard(long cardNum, ObjectDelegate? OnIn = null, Action? OnOut = null,
        double? parameter_coefficient = null, SeasonBadges? seasonBadges = null) =>
            Open(OnIn, OnOut)?.InUserCard(cardNum, Instance!.Opened, null, parameter_coefficient, seasonBadges);

    public static void CardDetail_InUserCard(UCardObject u_card, ObjectDelegate? OnIn = null, Action? OnOut = null,
        double? parameter_coefficient = null, SeasonBadges? seasonBadges = null) =>
            Open(OnIn, OnOut)?.InUserCard(u_card, Instance!.Opened, null, parameter_coefficient, seasonBadges);

    public static void CardDetail_InUserStorageCard(UCardObject u_card, ObjectDelegate? OnIn = null,
        Action? OnOut = null, double? parameter_coefficient = null, SeasonBadges? seasonBadges = null) =>
            CardDetail_InUserStorageCard(u_card, null, OnIn, OnOut, parameter_coefficient, seasonBadges);

    /// <param name="onSuccessLock">Told the storage's new hash after each change of the lock.</param>
    public static void CardDetail_InUserStorageCard(UCardObject u_card, Action<string?>? onSuccessLock,
        ObjectDelegate? OnIn = null, Action? OnOut = null, double? parameter_coefficient = null,
        SeasonBadges? seasonBadges = null) =>
            Open(OnIn, OnOut)
                ?.InUserStorageCard(u_card, onSuccessLock, Instance!.Opened, null, parameter_coefficient, seasonBadges);

    public static void CardDetail_InAlbumCard(int cardID, ObjectDelegate? OnIn = null, Action? OnOut = null,
        SeasonBadges? seasonBadges = null) =>
            Open(OnIn, OnOut)?.InAlbumCard(cardID, Instance!.Opened, null, seasonBadges);

    public static void CardDetail_InScoutCard(int cardID, ObjectDelegate? OnIn = null, Action? OnOut = null,
        SeasonBadges? seasonBadges = null) =>
            Open(OnIn, OnOut)?.InScoutCard(cardID, Instance!.Opened, null, seasonBadges);

    public static void CardDetail_InOtherCard(int cardID, int cardLevel, int numIntimacy, int numSpecialTraining,
        int numStarSkillLevel, int numAdlibSkillLevel, ObjectDelegate? OnIn = null, Action? OnOut = null,
        double? parameter_coefficient = null, SeasonBadges? seasonBadges = null) =>
            Open(OnIn, OnOut)
                ?.InOtherCard(cardID, cardLevel, numIntimacy, numSpecialTraining, numStarSkillLevel, numAdlibSkillLevel,
                    Instance!.Opened, null, parameter_coefficient, seasonBadges);

    static UIDialogCardDetail? Open(ObjectDelegate? OnIn, Action? OnOut)
    {
        if (Instance is not { } holder) return null;
        (holder.CardDetail_OnIn, holder.CardDetail_OnOut) = (OnIn, OnOut);
        return holder.m_cardDetail;
    }

    void Opened(SceneObject thing) => CardDetail_OnIn?.Invoke(thing);
}
