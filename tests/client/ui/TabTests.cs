/*
 * Checks what a strip of tabs does when its tabs are pressed, greyed out or given a number. The
 * handlers write to a log the state that they are handed and the state that the tab has at that
 * moment, so one list shows both the order of the calls and the change.
 */
using Quorel.Core;
using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;
using State = Quorel.Ui.Widgets.CommonTabButton.State;

namespace Quorel.Tests.Ui;

/// <summary>Tests a strip of tabs, of which one at a time is lit.</summary>
[Collection("scene")]
public sealed class TabTests : IDisposable
{
    readonly TestGame m_game = TestGame.SignIn();
    readonly SceneObject m_board;

    public TabTests()
    {
        m_board = AppUIManager.CreateInstance("Sample/Parts", App.UI.System, new("Test"));
        m_game.RunFrame();
    }

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_press_lights_one_tab_and_tells_what_it_was_before()
    {
        var tabStrip = m_board.FindFirst<CommonTab>()!;
        var log = new List<string>();
        for (int i = 0; i < 2; i++)
        {
            // The handlers run after the loop has ended, when i is 2, so each needs its own copy
            // of the number.
            int tab = i;
            tabStrip.SetDelegate(tab, state => log.Add($"{tab}: {state}, now {tabStrip.Button[tab].CurrentState}"));
        }
        // Lights the second tab first, so that the press on Daily has one to put out.
        tabStrip.Button[1].EnableTabColor(true);
        m_game.Tap("Daily");
        Assert.Equal([State.On, State.Off, State.Off], tabStrip.Button.Select(tab => tab.CurrentState));
        m_game.Tap("Weekly");
        m_game.Tap("Weekly");
        tabStrip.SetGreyedOut(index: 0, isGreyedOut: true);
        m_game.Tap("Daily");
        // A press on a lit tab is reported too, and so is one on a greyed-out tab, which stays
        // grey and leaves the selection with the second tab.
        Assert.Equal(["0: Off, now On", "1: Off, now On", "1: On, now On", "0: GreyedOut, now GreyedOut"], log);
        Assert.Equal(tabStrip.Button[1], tabStrip.CurrentSelectButton);

        // The strip has three tabs, so this index is out of range, and the call must pass without
        // an exception.
        tabStrip.SelectOneButton(tabIndex: 7);
        tabStrip.PopSetActive(index: 1, true);
        tabStrip.PopSetNum(index: 1, num: 12);
        Assert.Equal("12", tabStrip.Button[1].Object.FindNamed("Ctrl_Pop")!.FindFirst<Label>()!.Text);
    }
}
