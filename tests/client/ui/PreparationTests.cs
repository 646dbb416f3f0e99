using Comm.Core.Api.GenericObjects.Master;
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
    const string CommonBg = "Prep_Bg";
    static readonly Tag s_tag = new("Test");
    readonly TestGame m_game = TestGame.SignIn();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void The_picture_fits_the_program_and_its_event()
    {
        Assert.Equal("rehearsal", Show(1, background => background.CreateInstancePrepBg(BgType.Lesson, s_tag)));
        Assert.Equal("curtain", Show(1, background => background.CreateInstancePrepBg(BgType.Performance, s_tag)));
        Assert.Equal(CommonBg, Show(1, background => background.CreateInstancePrepBg(BgType.Outing, s_tag)));
        Assert.Equal("ice-cream-van",
            Show(EventIds.Ices, background => background.CreateInstancePrepBg(BgType.Lesson, s_tag)));
        // Three encores share this program.
        const int encoreProgram = EventIds.DeckchairEncore;
        SysUser.Instance.u_event_revival_select = new UEventRevivalSelectObject { event_id = EventIds.HatEncore };
        Assert.Equal("set-clock",
            Show(encoreProgram, background => background.CreateInstancePrepBg(BgType.Lesson, s_tag)));

        SysUser.Instance.u_event_revival_select.event_id = EventIds.Outing;
        Assert.Equal("old-light", Show(encoreProgram, background => background.CreateInstanceOutingPrepBg(3, s_tag)));
        Assert.Equal(CommonBg, Show(encoreProgram, background => background.CreateInstanceOutingPrepBg(5, s_tag)));

        SysUser.Instance.u_event_revival_select.event_id = 12345;
        Assert.Null(Show(encoreProgram, background => background.CreateInstancePrepBg(BgType.Lesson, s_tag)));
    }

    /// <summary>Returns the name of the picture that is shown, or null when there is no background.</summary>
    string? Show(int program, Action<AppPreGBg> create)
    {
        var background = new AppPreGBg();
        for (var steps = background.DownloadPreBg(program, s_tag); steps.MoveNext();) m_game.Frame();
        m_game.Until(() => !AppResourceManager.IsDownload);
        create(background);
        if (AppUIManager.GetPanel(App.UI.Back).Object.FindFirst<PrepBg>() is not { } made) return null;
        m_game.Frame();
        string path = made.Object.FindFirst<SpriteTexture>()!.Texture!.Name;
        made.Object.Discard();
        m_game.Frame();
        return Path.GetFileNameWithoutExtension(path).Replace("StoryBg01_", "");
    }
}
