using SeasonBadges = System.Collections.Generic.List<Quorel.Ui.Cards.UICardIcon.SeasonBadge>;

namespace Quorel.Features.Cards;

/// <summary>
/// Shows everything about a card, from any screen, in one dialog that the game keeps. A caller is told when the dialog
/// has opened and closed, unless the screen has changed since. Before the player's data has come, nothing opens.
/// </summary>
public sealed class StaticDialog : SingletonComponent<StaticDialog>, IPersistentUi
{
    public static readonly Tag TagName = new("StaticDialog");
    const App.UI CardDetailLayer = App.UI.Fore;

    UIDialogCardDetail m_cardDetail = null!;
    Action? CardDetail_OnOut;
    ObjectDelegate? CardDetail_OnIn;
    int m_requestNumber;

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
        // All screens share this dialog. Which of them is told that the dialog has closed is decided only then.
        m_cardDetail = UIDialogManager.CreateCardDetail(() => CardDetail_OnOut?.Invoke(), CardDetailLayer, TagName);
        m_cardDetail.Object.Active = false;
        AppSceneManager.AddPersistentUi(this);
    }

    public void ChangeScene()
    {
        CardDetail_OnIn = null;
        CardDetail_OnOut = null;
        m_requestNumber++;
    }

    public void UnloadResource()
    {
        AppTagManager.ReleaseTags(TagName);
        Object.Discard();
    }

    /// <param name="parameter_coefficient">The factor with which an event favours the card.</param>
    public static void CardDetail_InUserCard(long cardNo, ObjectDelegate? OnIn = null, Action? OnOut = null,
        double? parameter_coefficient = null, SeasonBadges? seasonBadges = null)
    {
        if (SysUser.GetCardObject(cardNo) is { } card)
            CardDetail_InUserCard(card, OnIn, OnOut, parameter_coefficient, seasonBadges);
    }

    public static void CardDetail_InUserCard(UCardObject u_card, ObjectDelegate? OnIn = null, Action? OnOut = null,
        double? parameter_coefficient = null, SeasonBadges? seasonBadges = null) =>
            OpenCardDetail(u_card.card_id, OnIn, OnOut, (dialog, onOpened) =>
                dialog.InUserCard(u_card, onOpened, updateDel: null, parameter_coefficient, seasonBadges));

    [ForPatches] public static void CardDetail_InUserStorageCard(UCardObject u_card, ObjectDelegate? OnIn = null,
        Action? OnOut = null, double? parameter_coefficient = null, SeasonBadges? seasonBadges = null) =>
            CardDetail_InUserStorageCard(u_card, onSuccessLock: null, OnIn, OnOut, parameter_coefficient, seasonBadges);

    /// <param name="onSuccessLock">Called with the storage's new hash after each change of the lock.</param>
    public static void CardDetail_InUserStorageCard(UCardObject u_card,
        Action<string?>? onSuccessLock, ObjectDelegate? OnIn = null, Action? OnOut = null,
        double? parameter_coefficient = null, SeasonBadges? seasonBadges = null) =>
            OpenCardDetail(u_card.card_id, OnIn, OnOut, (dialog, onOpened) => dialog.InUserStorageCard(
                u_card, onSuccessLock, onOpened, updateDel: null, parameter_coefficient, seasonBadges));

    public static void CardDetail_InAlbumCard(int cardID, ObjectDelegate? OnIn = null,
        Action? OnOut = null, SeasonBadges? seasonBadges = null) =>
            OpenCardDetail(cardID, OnIn, OnOut,
                (dialog, onOpened) => dialog.InAlbumCard(cardID, onOpened, updateDel: null, seasonBadges));

    public static void CardDetail_InScoutCard(int cardID, ObjectDelegate? OnIn = null,
        Action? OnOut = null, SeasonBadges? seasonBadges = null) =>
            OpenCardDetail(cardID, OnIn, OnOut,
                (dialog, onOpened) => dialog.InScoutCard(cardID, onOpened, updateDel: null, seasonBadges));

    public static void CardDetail_InOtherCard(int cardID, int cardLevel, int numIntimacy, int numSpecialTraining,
        int numStarSkillLevel, int numAdlibSkillLevel, ObjectDelegate? OnIn = null, Action? OnOut = null,
        double? parameter_coefficient = null, SeasonBadges? seasonBadges = null) =>
            OpenCardDetail(cardID, OnIn, OnOut, (dialog, onOpened) => dialog.InOtherCard(cardID, cardLevel,
                numIntimacy, numSpecialTraining, numStarSkillLevel, numAdlibSkillLevel, onOpened,
                updateDel: null, parameter_coefficient, seasonBadges));

    /// <summary>
    /// Downloads what is missing of the card's pictures, as lists often have only its icon, then opens the dialog. When
    /// several cards are asked for meanwhile, only the last one is shown.
    /// </summary>
    static void OpenCardDetail(int cardId, ObjectDelegate? OnIn, Action? OnOut,
        Action<UIDialogCardDetail, ObjectDelegate> showCard)
    {
        if (Instance is not { } holder) return;
        int requestNumber = ++holder.m_requestNumber;
        string[] neededPaths = SysDownload.PathsOfCardDetail(cardId);
        if (Array.TrueForAll(neededPaths, AppResourceManager.IsDownloaded)) Show();
        else SysDownload.DownloadThen(holder, AppTag.Dynamic, neededPaths, Show);

        void Show()
        {
            if (requestNumber != holder.m_requestNumber) return;
            (holder.CardDetail_OnIn, holder.CardDetail_OnOut) = (OnIn, OnOut);
            showCard(holder.m_cardDetail, holder.OnOpened);
        }
    }

    void OnOpened(SceneObject dialogObject) => CardDetail_OnIn?.Invoke(dialogObject);
}
