using Quorel.Features.Member;
using Position = Quorel.Ui.Dialog.CommonDialogButton.Position;
using SeasonBadges = System.Collections.Generic.IReadOnlyList<Quorel.Ui.Cards.UICardIcon.SeasonBadge>;

namespace Quorel.Features.Cards;

/// <summary>The dialog with everything about one card. Screens open it through <see cref="StaticDialog"/>.</summary>
public sealed class UIDialogCardDetail : UIDialog
{
    /// <summary>The tag of the card's pictures, which are released when the dialog closes.</summary>
    public static readonly Tag CardTextureTagName = new("CardTexture");

    UIDialogCardDetailMain m_item = null!;
    bool m_userCard, m_userStorageCard;
    UCardObject? m_u_card;

    /// <summary>Prepares the content. Called once, when the dialog has been made.</summary>
    public void Additional()
    {
        m_item = ui!.Get<UIDialogCardDetailMain>()!;
        m_item.Additional(TagName); // prepares the pages
        // While the picture fills the screen, only a tap on it leads back.
        m_item.SetOnStart(() => button.EnableColliderOnly(Position.Center, enable: false));
        m_item.SetOnEnd(() => button.EnableColliderOnly(Position.Center, enable: true));
    }

    [ForPatches] public void InUserCard(long cardNo, ObjectDelegate? finishDel, ObjectDelegate? updateDel,
        double? parameter_coefficient, SeasonBadges? seasonBadges)
    {
        if (SysUser.GetCardObject(cardNo) is { } card)
            InUserCard(card, finishDel, updateDel, parameter_coefficient, seasonBadges);
    }

    public void InUserCard(UCardObject u_card, ObjectDelegate? finishDel, ObjectDelegate? updateDel,
        double? parameter_coefficient, SeasonBadges? seasonBadges)
    {
        m_userCard = true;
        m_u_card = u_card;
        Show(CardView.FromOwnCard(u_card, parameter_coefficient) with { seasonBadges = seasonBadges },
            finishDel, updateDel);
    }

    /// <param name="onSuccess">Called with the storage's new hash after each change of the lock.</param>
    public void InUserStorageCard(UCardObject u_card, Action<string?>? onSuccess, ObjectDelegate? finishDel,
        ObjectDelegate? updateDel, double? parameter_coefficient, SeasonBadges? seasonBadges)
    {
        m_userStorageCard = true;
        m_u_card = u_card;
        Show(CardView.FromOwnCard(u_card, parameter_coefficient) with
        {
            seasonBadges = seasonBadges,
            onSuccessLock = onSuccess
        }, finishDel, updateDel);
    }

    public void InAlbumCard(int cardID, ObjectDelegate? finishDel,
        ObjectDelegate? updateDel, SeasonBadges? seasonBadges) =>
            Show(CardView.FromAlbumCard(cardID) with { seasonBadges = seasonBadges }, finishDel, updateDel);

    public void InScoutCard(int cardID, ObjectDelegate? finishDel, ObjectDelegate? updateDel,
        SeasonBadges? seasonBadges) => InAlbumCard(cardID, finishDel, updateDel, seasonBadges);

    public void InOtherCard(int cardID, int cardLevel, int numIntimacy, int numSpecialTraining,
        int numStarSkillLevel, int numAdlibSkillLevel, ObjectDelegate? finishDel,
        ObjectDelegate? updateDel, double? parameter_coefficient, SeasonBadges? seasonBadges) =>
            Show(CardView.FromOtherPlayersCard(cardID, cardLevel, numIntimacy, numSpecialTraining, numStarSkillLevel,
                numAdlibSkillLevel, parameter_coefficient) with
            { seasonBadges = seasonBadges }, finishDel, updateDel);

    void Show(CardView card, ObjectDelegate? finishDel, ObjectDelegate? updateDel)
    {
        In(finishDel, updateDel);
        m_item.init(card);
    }

    public override void Out(ObjectDelegate? finishDel = null, ObjectDelegate? updateDel = null) =>
        base.Out(dialogObject =>
        {
            if (m_item.IsLockChange && m_u_card != null) UpdateLists(m_u_card);
            AppTagManager.ReleaseTags(CardTextureTagName);
            m_userCard = m_userStorageCard = false;
            m_u_card = null;
            finishDel?.Invoke(dialogObject);
        }, updateDel);

    /// <summary>Shows the card's new lock in the lists that are open.</summary>
    void UpdateLists(UCardObject shownCard)
    {
        var grid = CardIconManager.Instance?.IsList() == true ? CardIconManager.Instance : null;
        if (m_userCard && SysUser.GetCardObject(shownCard.card_no) is { } currentCard)
        {
            // The server's answer has put a new card object into the player's data. The old object gets the new lock,
            // too, because the dialog's caller may go on with it.
            shownCard.favorite_flag = currentCard.favorite_flag;
            grid?.SetLock(shownCard, currentCard.favorite_flag);
            MemberCardDataManager.Instance?.memberCardDataList.Update(currentCard);
        }
        if (!m_userStorageCard) return;
        // The server's answer doesn't contain the cards of the waiting room, so their lock is switched here.
        shownCard.favorite_flag = shownCard.favorite_flag == 1 ? 0 : 1;
        grid?.SetLock(shownCard, shownCard.favorite_flag);
        MemberCardDataManager.Instance?.storageCardDataList.Update(shownCard);
    }
}
