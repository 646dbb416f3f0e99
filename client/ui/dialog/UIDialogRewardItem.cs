namespace Quorel.Ui.Dialog;

/// <summary>
/// A dialog's content that shows one or two rewards with their names. Some templates have room for a sentence.
/// </summary>
public sealed class UIDialogRewardItem : Component
{
    public const string SmallPath = "Prefab/UI/Dialog/DialogContS_Reward",
        MessagePath = "Prefab/UI/Dialog/DialogContM_Reward_Msg";

    [Authored] public Label labelItem = null!;
    [Authored] public Picture textureItem = null!;
    [Authored] public Label? label;
    [Authored] Label? m_labelItem01, m_labelItem02;
    [Authored] Picture? m_texture01, m_texture02;
    [Authored] SceneObject? m_ctrl01, m_ctrl02;
    [Authored] public SceneObject? m_inPresents;
    [Authored] Sprite? m_sign;

    /// <summary>Shows the sign of a page that a new rank has opened, in place of a reward's picture.</summary>
    public void ShowPage(string signName)
    {
        m_sign!.Object.Active = true;
        m_sign.Name = signName;
    }

    /// <param name="item">Null when there is only the sentence.</param>
    public void Init(ItemEventInfoObject? item, string uiText, Tag tagName)
    {
        SetTextAndLayout(uiText, item != null, showsTwoRewards: false);
        if (item != null) ShowReward(item, textureItem, labelItem, tagName);
    }

    public void Init(ItemEventInfoObject item01, ItemEventInfoObject item02, string uiText, Tag tagName)
    {
        SetTextAndLayout(uiText, showsOneReward: false, showsTwoRewards: true);
        ShowReward(item01, m_texture01!, m_labelItem01!, tagName);
        ShowReward(item02, m_texture02!, m_labelItem02!, tagName);
    }

    void SetTextAndLayout(string text, bool showsOneReward, bool showsTwoRewards)
    {
        if (label != null) label.Text = text;
        (m_ctrl01!.Active, m_ctrl02!.Active) = (showsOneReward, showsTwoRewards);
    }

    static void ShowReward(ItemEventInfoObject item, Picture icon, Label name, Tag tagName)
    {
        icon.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(item.type, item.option_id), tagName);
        name.Text = SysString.GetReward(item.type, item.num, item.option_id);
    }
}
