namespace Quorel.Features.Mission;

/// <summary>The base of dialogs that show a reward and its name.</summary>
public abstract class UIDialogRewardBase : UIDialog
{
    protected UIDialogRewardItem Content => ui!.FindFirst<UIDialogRewardItem>()!;

    public string? ItemText
    {
        get => Content.labelItem.Text;
        set { if (value != null) Content.labelItem.Text = value; }
    }

    public Picture? Texture
    {
        get => Content.textureItem;
        set { if (value != null) Content.textureItem = value; }
    }
}
