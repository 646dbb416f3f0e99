/*
 * Checks which background picture is chosen for a program, a type of page, a chosen encore and the
 * spot of an outing. Two small helpers differ in how they create the background, and both pass
 * that step to the third, which downloads, creates, reads the picture's name and discards the
 * background again. The encore is read from the SysUser singleton, so the test sets it there
 * before it asks for a picture.
 */
using Comm.Core.Api.GenericObjects.User;
using Quorel.Assets;
using Quorel.Core;
using Quorel.Data;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using BgType = Quorel.Ui.Chrome.AppPreGBg.BgType;

namespace Quorel.Tests.Ui;

/// <summary>Tests the backgrounds of the pages on which lessons and shows are prepared.</summary>
[Collection("scene")]
public sealed class PreparationTests : IDisposable
{
    /// <summary>
    /// The picture for cases without one of their own. Its name lacks the prefix that
    /// GetShownPicture removes, so it comes back unchanged.
    /// </summary>
    const string CommonPicture = "Prep_Bg";
    static readonly Tag s_tag = new("Test");
    readonly TestGame m_game = TestGame.SignIn();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_picture_fits_the_program_and_its_event()
    {
        const int firstProgram = 1;
        Assert.Equal("rehearsal", GetShownPicture(firstProgram, BgType.Lesson));
        Assert.Equal("curtain", GetShownPicture(firstProgram, BgType.Performance));
        Assert.Equal(CommonPicture, GetShownPicture(firstProgram, BgType.Outing));
        Assert.Equal("ice-cream-van", GetShownPicture(EventIds.IceCream, BgType.Lesson));
        // All encores have this program's number, so the picture depends on the encore that the player has chosen.
        const int encoreProgram = EventIds.DeckchairEncore;
        SysUser.Instance.u_event_revival_select = new UEventRevivalSelectObject { event_id = EventIds.HatEncore };
        Assert.Equal("set-clock", GetShownPicture(encoreProgram, BgType.Lesson));

        // The program's number stays the same from here on; what changes the result is the event
        // in the player's selection.
        SysUser.Instance.u_event_revival_select.event_id = EventIds.Outing;
        const int spotWithoutPicture = 5;
        Assert.Equal("lost-property", GetOutingPicture(encoreProgram, spot: 3));
        Assert.Equal(CommonPicture, GetOutingPicture(encoreProgram, spotWithoutPicture));

        const int unknownEvent = 12345;
        SysUser.Instance.u_event_revival_select.event_id = unknownEvent;
        Assert.Null(GetShownPicture(encoreProgram, BgType.Lesson));
    }

    string? GetShownPicture(int program, BgType type) =>
        GetShownPicture(program, background => background.CreateInstancePrepBg(type, s_tag));

    string? GetOutingPicture(int program, int spot) =>
        GetShownPicture(program, background => background.CreateInstanceOutingPrepBg(spot, s_tag));

    /// <summary>Returns the name of the picture that is shown, or null when there is no background.</summary>
    string? GetShownPicture(int program, Action<AppPreGBg> create)
    {
        var background = new AppPreGBg();
        // The download goes on in steps with a frame between them. The wait after it covers
        // loading that is still under way when the steps end, so that the picture is there when
        // the background is created.
        for (var steps = background.DownloadPreBg(program, s_tag); steps.MoveNext();) m_game.RunFrame();
        m_game.Until(() => !AppResourceManager.IsDownload);
        create(background);
        // An unknown event ends here, as no background has been created for it.
        if (AppUIManager.GetPanel(App.UI.Back).Object.FindFirst<PrepBg>() is not { } shownBackground) return null;
        m_game.RunFrame();
        string path = shownBackground.Object.FindFirst<SpriteTexture>()!.Texture!.Name;
        // The background must be gone before the next call, or FindFirst could find this one again
        // and report the old picture.
        shownBackground.Object.Discard();
        m_game.RunFrame();
        // A texture whose file name is StoryBg01_curtain, for instance, is reported as "curtain".
        return Path.GetFileNameWithoutExtension(path).Replace("StoryBg01_", "");
    }
}
