namespace Quorel.Features.Mission;

/// <summary>The dialog that shows a reward.</summary>
public sealed class UIDialogReward : UIDialogRewardBase
{
    /// <summary>Shows or hides the text that the reward waits among the presents.</summary>
    public void TellPresents(bool isInPresents) => Content.m_inPresents!.Active = isInPresents;

    /// <summary>Fills the dialog with another reward.</summary>
    public void Additional(int item_type, int num, int? option_id)
    {
        ItemText = SysString.GetReward(item_type, num, option_id);
        Texture!.Texture = AppResourceManager.Load<Texture>(SysPath.GetIcon(item_type, option_id), TagName);
    }

    /// <param name="rewards">One or two rewards, which replace those in the dialog.</param>
    public void Additional(ItemEventInfoObject[] rewards)
    {
        if (rewards is [var firstReward, var secondReward]) Content.Init(firstReward, secondReward, "", TagName);
        else Content.Init(rewards[0], "", TagName);
    }
}
