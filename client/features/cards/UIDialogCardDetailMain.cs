namespace Quorel.Features.Cards;

/// <summary>
/// The pages of the detail dialog: the card's strength beside its picture, and its character's profile beside a small
/// figure.
/// </summary>
public sealed class UIDialogCardDetailMain : Component
{
    [Authored] CommonDialogTabButton m_tabStatus = null!, m_tabProfile = null!;
    [Authored] UIDialogCardDetailName m_cardName = null!;
    [Authored] UIDialogCardDetailStatus m_cardStatus = null!;
    [Authored] UIDialogCardDetailProfile m_cardProfile = null!;
    [Authored] UIDialogCardDetailZoom m_zoom = null!;
    [Authored] UIDialogCardDetailSdChr m_sdChr = null!;
    Tag m_tagName;

    public bool IsLockChange => m_cardName.IsLockChange;

    /// <summary>Prepares the pages. Called once, when the dialog has been made.</summary>
    public void Additional(Tag tagName)
    {
        m_tagName = tagName;
        m_tabStatus.SetDelegate(_ => SwitchPage(toProfile: false));
        m_tabProfile.SetDelegate(_ => SwitchPage(toProfile: true));
        m_zoom.Setup();
        m_sdChr.CreateSd(tagName);
    }

    /// <summary>Sets what runs when the card's picture begins to grow.</summary>
    public void SetOnStart(Action action) => m_zoom.OnStart = action;

    /// <summary>Sets what runs when the card's picture is small again.</summary>
    public void SetOnEnd(Action action) => m_zoom.OnEnd = action;

    internal void init(CardView card)
    {
        SwitchPage(toProfile: false);
        m_cardName.Init(card);
        m_cardStatus.Init(card, m_tagName);
        m_cardProfile.Init(card.cardID);
        m_zoom.Init(card.cardID);
        m_sdChr.Init(card.cardID);
    }

    void SwitchPage(bool toProfile)
    {
        m_tabStatus.EnableTabColor(!toProfile);
        m_tabProfile.EnableTabColor(toProfile);
        m_cardStatus.Object.Active = m_zoom.Object.Active = !toProfile;
        m_cardProfile.Object.Active = toProfile;
        m_sdChr.Enable(toProfile);
    }
}
