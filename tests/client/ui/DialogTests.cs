using Quorel.Assets;
using Quorel.Core;
using Quorel.Ui.Core;
using Quorel.Ui.Dialog;

namespace Quorel.Tests.Ui;

[Collection("scene")]
public sealed class DialogTests
{
    [Fact]
    public void The_back_key_closes_dialogs_in_the_opposite_order()
    {
        using var game = Stage();
        // Made first and opened last: it lies in front.
        var late = Notice("late");
        var early = Notice("early");
        early.In();
        game.Until(() => !early.IsCollider);
        late.In();
        game.Until(() => !late.IsCollider);
        game.Back();
        game.Until(() => !late.IsActive);
        Assert.True(early.IsActive);
        game.Back();
        game.Until(() => !early.IsActive);
        Assert.False(AppUICollider.IsOn);
    }

    /// <summary>The game with its first screen stopped, which holds nothing any more.</summary>
    static TestGame Stage()
    {
        var game = TestGame.Start();
        AppSceneManager.CurrentObject!.Active = false;
        game.Until(() => !AppConnecting.IsOn);
        AppLoading.Clear();
        AppScreenCollider.Off(int.MaxValue);
        return game;
    }

    static UIDialog Notice(string text)
    {
        UIDialog dialog = null!;
        return dialog = UIDialogManager.CreateSimple_Close(UIDialog.Icon.Info, "A notice", text, _ => dialog.Out(), App.UI.Front, AppTag.Dynamic);
    }
}
