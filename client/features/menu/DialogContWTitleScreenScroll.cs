namespace Quorel.Features.Menu;

/// <summary>
/// The content of the dialog with the pictures for the title screen, of which the player chooses one.
/// </summary>
public sealed class DialogContWTitleScreenScroll : SingletonComponent<DialogContWTitleScreenScroll>
{
    public const string Path = "Prefab/UI/Menu/DialogContW_TitleScreen_Scroll",
        ItemPath = "Prefab/UI/Menu/DialogContW_TitleScreen_Item";

    [Authored] CommonCamScrollView m_list = null!;

    public int ChosenPictureId { get; private set; }

    /// <param name="onDecided">Called with the choice, unless the player cancels.</param>
    public static void Open(IReadOnlyList<int> pictures, int chosenId, Action<int> onDecided)
    {
        var content = UIDialogManager.CreateContent<DialogContWTitleScreenScroll>(Path,
            AppSceneMenu.TagName, App.UI.Fore);
        content.ChosenPictureId = chosenId;
        content.m_list.Fill(ItemPath, pictures, AppSceneMenu.TagName);
        UIDialogManager.Open(UIDialog.Icon.None, Op_Dialog_Title10.Text(), content, UIDialog.Button.L_Ne_Po,
            [new(SysString.Cancel), new(Common.Decision.Text(), () => onDecided(content.ChosenPictureId))]);
    }

    public void Choose(int pictureId)
    {
        ChosenPictureId = pictureId;
        m_list.OnRefresh();
    }
}

/// <summary>A picture for the title screen in the dialog.</summary>
public sealed class DialogContWTitleScreenItem : CommonCamScrollViewItem
{
    [Authored] Picture m_picture = null!;
    [Authored] SceneObject m_lit = null!;
    [Authored] TouchArea m_picturebox = null!;

    public override void InsideCallBack(int pictureId)
    {
        m_picture.Texture = AppResourceManager.Load<Texture>(SysPath.GetTitleScreen(pictureId), AppSceneMenu.TagName);
        m_lit.Active = pictureId == DialogContWTitleScreenScroll.Instance!.ChosenPictureId;
        TouchEvents.Of(m_picturebox).Click = _ => DialogContWTitleScreenScroll.Instance!.Choose(pictureId);
    }
}
