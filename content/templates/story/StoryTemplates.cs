using System.Numerics;
using Quorel.Content.Templates.Dialogs;
using Quorel.Core;
using Quorel.Engine.Layout;
using Quorel.Engine.Motion;
using Quorel.Engine.Touching;
using Quorel.Engine.Widgets;
using Quorel.Features.Story;
using Quorel.Platform.Sound;
using Quorel.Ui.Core;
using TesselLib;
using static Quorel.Content.Templates.ClipMaker;
using Words = Quorel.Text.FixedStringAppStringStoryMain.ID;

namespace Quorel.Content.Templates.Story;

/// <summary>
/// The story player: a window at the foot of the stage, a few tools above, and all that lies between.
/// </summary>
public sealed class StoryTemplates : ITemplates
{
    const string Folder = "Prefab/UI/StoryMain/";

    /// <summary>
    /// The scale of the text and the height of its lines. The story writes at a size of 28, which reads best at 26.
    /// </summary>
    const float TextScale = 26f / StorySetting.kDefaultFontSize, LineHeight = 40 / TextScale;

    /// <summary>
    /// How much larger the letters and how much higher the text window are in upright windows, where a page takes up to
    /// four lines.
    /// </summary>
    const float UprightTextScale = 1.36f, UprightExtraHeight = 104;

    /// <summary>How much the whole text window grows and moves up in upright windows.</summary>
    const float UprightWindowScale = 1.2f, UprightWindowRise = 17;

    /// <summary>How much higher the upper edge of the text window lies in upright windows.</summary>
    public const float TextWindowUprightRise = UprightWindowRise + 166 / 2 * (UprightWindowScale - 1)
        + UprightExtraHeight * UprightWindowScale;

    public void Write(TemplateBook templates)
    {
        templates.Add(Folder + "StoryMain", WritePlayer);
        templates.Add(Folder + "StoryMain_TapArea", WriteTapArea);
        templates.Add(Folder + "StoryMain_Filter", WriteFilter);
        templates.Add(Folder + "StoryMain_Monologue", WriteMonologue);
        templates.Add(Folder + "StoryMain_Clear", t => WriteEnd<StoryClearMain>(t, "The End", "se_story02"));
        templates.Add(Folder + "StoryMain_Continue", WriteContinue);
        templates.Add(Folder + "StoryMain_TrialBelt", WriteTrialBelt);
        templates.Add(Folder + "DialogContL_StoryLog_Item", WriteLogRow);
    }

    static void WriteTapArea(TemplateMaker t)
    {
        SetLayer(t, App.UI.Main).Add<StoryTapAreaMain>();
        t.Group("tapArea").AddTouchArea(w: 6000, h: 6000, depth: 0);
    }

    static void WriteFilter(TemplateMaker t)
    {
        t.Add<StoryFilterMain>();
        t.Sprite("Cover", "White", w: 6000, h: 6000).AddTouchArea(w: 6000, h: 6000);
    }

    static void WriteContinue(TemplateMaker t)
    {
        WriteEnd<StoryContinueMain>(t, "To be continued", applauseCue: null);
        var ticket = t.FindChild("Curtain/Words").Group("Ticket", 0, -222).UprightAt(0, -290).UprightScale(1.6f)
            .Animate(StoryMoves.Tear)
            .Add<SoundPlayerSe>(static player => player.CueSheetName = AppSound.StorySeCueSheetName);
        var ticketBody = ticket.Group("Seat", x: -65).Sprite("Paper", "StoryTicket_Seat", w: 420, h: 190)
            .BringForward(4);
        ticketBody.Label("House", "The Last Ferry", // the theatre
            Letters.Name.WithColour(Paint.Curtain) with { Size = 28 }, 87, 52)
            .BringForward(6);
        ticketBody.Label("Hour", "Tonight at eight", Letters.BodyBold, 87, 12).BringForward(6);
        ticketBody.Label("GuestName", "Ada & suitcase", Letters.BodyBold, 87, -20).BringForward(6);
        ticketBody.Label("Row", "Any seat but row A", Letters.Secondary, 87, -54).BringForward(6);
        // The stub turns about the last hole of the perforation.
        var stub = ticket.Group("Half", 145, -95).Sprite("TicketStub", "StoryTicket_Stub", 65, 95, w: 130, h: 190)
            .BringForward(4).AddTouchArea(w: 170, h: 220);
        stub.Label("Tear", "Tear", Letters.Name with { Size = 30 }, 0, 58).BringForward(6);
        stub.Label("Here", "here", Letters.BodyBold, 0, 30).BringForward(6);
    }

    static void WriteTrialBelt(TemplateMaker t)
    {
        SetLayer(t, App.UI.Main);
        t.Edge(UIAnchor.Side.TopLeft, 120, -40).Group("Fit").UprightBy(70, -24, 1.7f)
            .NamePlate("Belt", "A first look", Paint.Curtain, w: 200);
    }

    static TemplateMaker SetLayer(TemplateMaker t, App.UI layer)
    {
        t.Object.SetLayerOfAll(AppUIManager.GetLayer(layer));
        return t;
    }

    static void WritePlayer(TemplateMaker t)
    {
        SetLayer(t, App.UI.Main).Add<StoryMain>();
        AddTextWindow(AddGrowingGroup(t.Edge(UIAnchor.Side.Bottom, 0, 95), UprightWindowScale, UprightWindowRise)
            .Group("windowAnimator").Animate(Templates.Moves.FromBottom, firstState: "Off"));
        AddMenu(AddGrowingGroup(t.Edge(UIAnchor.Side.TopRight), uprightScale: 1.7f).Group("menuBarAnimator")
            .Animate(StoryMoves.DisableWhenAway(Templates.Moves.FromTop, "Bar"), firstState: "Off").Group("Bar"));

        var titleBand = AddBand(t, "titleAnimator", height: 150, uprightScale: 1.35f);
        titleBand.FindChild("Words").Label("titleUILabel", "A Story at Eight", Letters.Title with { Size = 46 })
            .BringForward(6);
        var subtitleBand = AddBand(t, "subTitleAnimator", height: 96, uprightScale: 1.2f);
        var subtitleRow = subtitleBand.FindChild("Words").Group("subTitleUITable")
            .Add<Table>(table =>
            {
                table.Pivot = Pivot.Centre;
                table.Gap = new(5, 0);
            });
        AddWord(subtitleRow, "txtDai01", "Act");
        subtitleRow.Sprite("subTitleNum01UISprite", "SubNum01_1").BringForward(6);
        AddWord(subtitleRow, "txtMaku", "·"); // a word behind the act's number, in languages that have one
        AddWord(subtitleRow, "txtDai02", "Episode");
        subtitleRow.Sprite("subTitleNum02UISprite", "SubNum01_1").BringForward(6);
        subtitleRow.Sprite("subTitleNum03UISprite", "SubNum02_2").BringForward(6);
        AddWord(subtitleRow, "txtWa", "·"); // such a word behind the episode's number
        subtitleRow.Label("subTitleUILabel", "Sixty-One Sandwiches", Letters.Title with { Size = 34 }).BringForward(6);
        // An invisible widget makes all parts of the subtitle equally high, because the row aligns their upper edges.
        foreach (var part in subtitleRow.Object.Children)
        {
            var spacer = new Engine.Scenes.SceneObject("Room", part).Add<Widget>();
            const float subtitleHeight = 56;
            (spacer.Width, spacer.Height) = (1, subtitleHeight);
        }
        t.Set<StoryMain>(player =>
        {
            player.title = titleBand.Object;
            player.subTitle = subtitleBand.Object;
        });

        var choices = AddGrowingGroup(t, uprightScale: 1.7f, rise: 412).Group("choiceAnimator", 0, -216)
            .Animate(Templates.Moves.Fade, firstState: "Off");
        var question = choices.Group("choiceQuestion");
        question.Sprite("choicePlate", "Plate_Night", w: 640, h: 40).BringForward(3);
        question.Label("choiceAsked", "What do villains do with their hands?",
            Letters.Body.WithColour(Paint.PaperWhite) with { Size = 18, LineHeight = 23 }, w: 608, h: 23)
            .Set<Label>(static label => label.Fit = TextFit.FollowHeight).BringForward(3);
        var choice = choices.Group("choiceBase").Group("choiceBtn").Add<StoryChoiceMain>();
        choice.Sprite("Paper", "Choice", w: 500, h: 54).BringForward(4);
        choice.Label("choiesUILabel", "Behind your back.", Letters.Question, 0, 1).BringForward(4);
        choice.AddTouchArea(w: 500, h: 60).Add<PressMotion>(press => press.Face = choice.Object);
        choice.Set<StoryChoiceMain>(choice => choice.choies = choice.Object).Off();
    }

    /// <summary>Adds a group that is larger in upright windows, which people read from nearer.</summary>
    public static TemplateMaker AddGrowingGroup(TemplateMaker t, float uprightScale, float rise = 0) =>
        t.Group("Fit").UprightBy(0, rise, uprightScale);

    /// <summary>
    /// Adds a band across the stage, on which a title or a subtitle stands, below the faces of those who came before.
    /// </summary>
    static TemplateMaker AddBand(TemplateMaker t, string name, float height, float uprightScale)
    {
        var wordBand = t.Group(name, 0, -110).Animate(StoryMoves.Title, firstState: "Off");
        wordBand.Sprite("Band", "Story_Band", w: 4000, h: height)
            .Set<Sprite>(static sprite => sprite.Kind = SpriteKind.Plain).BringForward(5);
        wordBand.Group("Words").UprightScale(uprightScale);
        wordBand.Group("Mark", 500, 0).Sprite("Page", "Story_Page", tint: Paint.LampPale).Animate(Templates.Moves.Nod)
            .BringForward(6);
        return wordBand;
    }

    static void AddWord(TemplateMaker row, string name, string text) =>
        row.Group(name).Label("Word", text, Letters.Name.WithColour(Paint.LampPale)).BringForward(6);

    static void AddTextWindow(TemplateMaker window)
    {
        // The actors on the stage are drawn down to their knees, and the shade hides their ends below the text window.
        window.Sprite("Shade", "Foot_Shade", 0, -52, w: 4000, h: 90)
            .Set<Sprite>(static sprite => sprite.Kind = SpriteKind.Plain);
        window.Sprite("Paper", "Story_Window", w: 920, h: 166)
            .UprightAt(0, UprightExtraHeight / 2, h: 166 + UprightExtraHeight);
        var text = window.Group("Text", -404, 52);
        text.Object.Scale = new(TextScale, TextScale, 1);
        text.UprightBy(0, UprightExtraHeight - 8, UprightTextScale);
        AddPageText(text, "windowUILabel", StorySetting.kDefaultFontSize, x: 0, w: 870);
        // Two labels hold the readings, the small letters above words that tell how they are read. Readings are half as
        // large as the text, and those of the second label begin half a letter further left.
        const float readingSize = StorySetting.kDefaultFontSize / 2;
        AddPageText(text, "windowUILabelRuby", readingSize, x: 0, w: 0);
        AddPageText(text, "windowUILabelRuby2", readingSize, x: -readingSize, w: 0);

        var namePlate = window.Group("windowName", -422, 83).UprightBy(0, UprightExtraHeight, UprightTextScale)
            .Add<StoryNamePlate>();
        namePlate.Sprite("windowNameUISprite", "PlateName01", w: 140, tint: Paint.Curtain)
            .Set<Sprite>(static sprite => sprite.Pivot = Pivot.Left).BringForward(2);
        namePlate.Label("windowNameUILabel", "Nell", Letters.BodyBold.WithColour(Paint.PaperWhite), 70, 2)
            .BringForward(2);
        var voiceSign = window.Sprite("windowVoice", "Sg_Voice", -256, 64, w: 30, h: 30, Paint.Curtain).BringForward(2)
            .UprightBy(0, UprightExtraHeight, UprightTextScale);
        namePlate.Set<StoryNamePlate>(plate => plate.VoiceSign = voiceSign.Object);
        window.Sprite("windowChgtxt", "Story_Page", 415, -50, tint: Paint.Curtain).Animate(Templates.Moves.Nod).Off();
    }

    /// <summary>
    /// Adds a label for the text of a page, or for readings, the small letters above its words. Readings have no width.
    /// </summary>
    static void AddPageText(TemplateMaker t, string name, float size, float x, float w)
    {
        bool isReading = w == 0;
        string sampleText = isReading ? "" : "And you've a whole suitcase that isn't yours!\nWhat's in it?";
        t.Label(name, sampleText,
            Letters.Story with { Size = size, LineHeight = LineHeight }, x, 0, w, h: 60, TextAlign.Left)
            .Set<Label>(label =>
            {
                label.Fit = isReading ? TextFit.FollowText : TextFit.FollowHeight;
                label.Pivot = Pivot.UpperLeft;
            }).UprightSize(w / UprightTextScale);
    }

    static void AddMenu(TemplateMaker bar)
    {
        var menu = bar.Group("menuAnimator").Animate(StoryMoves.Menu);
        var openMenu = menu.Group("Open");
        AddToolButton(openMenu, "menuBtnBack", "Sg_Undo", "Back", Words.Stm_Back, x: -356);
        AddToolButton(openMenu, "menuBtnLog", "Sg_Log", "Log", Words.Stm_Log, x: -282);
        AddToolButton(openMenu, "menuBtnAuto", "Sg_Auto", "Auto", Words.Stm_Auto, x: -208);
        AddToolButton(openMenu, "menuBtnSkip", "Sg_Skip", "Skip", Words.Stm_Skip, x: -134);
        AddToolButton(openMenu, "menuBtnDisp", "Sg_Hide", "Hide", Words.Stm_Hide, x: -60);
        // The button that folds the menu away is small and pale.
        openMenu.RoundButton("menuBtnMenu", "Sg_Minus", RoundLook.Night, -414, -40, size: 34);
        menu.Group("Closed")
            .RoundButton("menuBtnMenu2", "Sg_Menu", RoundLook.Night, -60, -40, size: 58).BringForward(4);
        var stopButton = openMenu.Group("menuAutoStopAnimator", -208, -40)
            .Animate(StoryMoves.DisableWhenAway(Templates.Moves.Fade, "Lit"), firstState: "Off").Group("Lit");
        ExtendTouchArea(stopButton.RoundButton("menuBtnAutoStop", "Sg_Auto", RoundLook.Lamp, size: 58)).BringForward(6);

        // The menu lies in front of what single scenes put over the stage, such as walls and dusk.
        menu.BringForward(5);
        bar.Object.FindAbove<StoryMain>()!.menuBtnBackBase = ColoursOf(openMenu, "menuBtnBack");
        bar.Object.FindAbove<StoryMain>()!.menuBtnLogBase = ColoursOf(openMenu, "menuBtnLog");

        static WidgetColorContainer ColoursOf(TemplateMaker menu, string name) =>
            menu.FindChild(name + "/Ctrl_Btn/Base").Object.Get<WidgetColorContainer>()!;
    }

    static void AddToolButton(TemplateMaker t, string name, string sign, string text, Words words, float x)
    {
        var tool = ExtendTouchArea(t.RoundButton(name, sign, RoundLook.Night, x, -40, size: 58));
        var letters = Letters.BodyBold.WithColour(Paint.PaperWhite).Outlined(Paint.Night);
        tool.FindChild("Ctrl_Btn").Label(name + "LabelSLog", text, letters with { Size = 17 }, 0, -44).Says(words)
            .Add<UILabelColorContainer>(looks => looks.UILabelColor =
            [
                TemplateMaker.TextColours(Paint.PaperWhite, effectColour: Paint.Night),
                TemplateMaker.TextColours(Paint.NightPale, TemplateMaker.DisabledLook, Paint.Night),
            ]);
    }

    /// <summary>Lets the word below a button be pressed, too, because a tap beside it turns the page.</summary>
    static TemplateMaker ExtendTouchArea(TemplateMaker tool) =>
        tool.Set<TouchArea>(static area => (area.Centre, area.Extent) = (new(0, -13, 0), new(72, 92, 1)));

    static void WriteMonologue(TemplateMaker t)
    {
        SetLayer(t, App.UI.Main).Add<StoryMonologueMain>();
        t.Sprite("Dusk", "White", w: 6000, h: 6000, tint: Paint.Shadow.WithAlpha(0.8f));
        AddGrowingGroup(t, uprightScale: 1.4f).Group("monologueTable", -380, 232)
            .Add<Table>(static table =>
            {
                table.Columns = 1;
                table.Pivot = Pivot.UpperLeft;
            });
        foreach (int lineCount in (int[])[1, 2])
            t.Label($"labelMonologueBase0{lineCount}", "The board had rattled since four.",
                Letters.Story.WithColour(Paint.PaperWhite) with { Size = 24, LineHeight = 46 }, w: 760,
                h: 46 * lineCount, align: TextAlign.Left)
                .Set<Label>(static label => label.Pivot = Pivot.UpperLeft).Off();
    }

    /// <summary>Writes the end of a story, at which the curtain closes over the stage.</summary>
    static void WriteEnd<T>(TemplateMaker t, string text, string? applauseCue) where T : Engine.Scenes.Component, new()
    {
        SetLayer(t, App.UI.Front).Add<T>();
        var curtain = t.Group("Curtain").Animate(applauseCue == null ? StoryMoves.End : StoryMoves.End with
        {
            Name = "StoryClear",
            Clips = [.. StoryMoves.End.Clips.Select(clip => clip.Events == null
                ? clip
                : clip with { Events = [.. clip.Events, new(0.6f, "PlaySe", Number: null, applauseCue)] })],
        }).Add<SoundPlayerSe>(static player => player.CueSheetName = AppSound.StorySeCueSheetName);
        foreach (var (side, x) in ((string, float)[])[("Left", -640), ("Right", 640)])
        {
            var curtainHalf = curtain.Group(side).Group("Cloth", x);
            curtainHalf.Sprite("Ground", "White", w: 1290, h: 4000, tint: Paint.CurtainDeep);
            for (int foldIndex = 0; foldIndex < 12; foldIndex++)
                curtainHalf.Sprite($"Fold{foldIndex}", "White", -592 + foldIndex * 108, 0, w: 40, h: 4000, Paint.Curtain
                    .WithAlpha(0.55f));
        }
        var words = curtain.Group("Words", 0, 20);
        words.Label("Text", text, Letters.Title with { Size = 54 }).BringForward(4);
        words.Sprite("Rule", "White", 0, -48, w: 300, h: 3, Paint.Lamp).BringForward(4);
        words.Group("Mark", 0, -92).Sprite("Page", "Arrow_R", w: 24, h: 32).Rotate(-90).Animate(Templates.Moves.Nod)
            .BringForward(4);
    }

    static void WriteLogRow(TemplateMaker t)
    {
        t.Add<Widget>(static cell => (cell.Width, cell.Height) = (736, 94)).Add<StoryLogItemMain>()
            .Add<Quorel.Ui.List.UIScrollViewItem>(item => item.widget = t.Object.Get<Widget>());
        var row = t.Sprite("Row", "Row_0", w: 730, h: 88).AddTouchArea();
        t.UprightRow(row, UprightDialogs.LongListRowHeight);
        var lines = row.Group("Lines", -342, 2).UprightAt(-268, 2)
            .Add<Table>(static table =>
            {
                table.Columns = 1;
                table.Pivot = Pivot.Left;
            });
        lines.Label("nameUILabel", "Nell",
            Letters.BodyBold.Outlined(Paint.PaperWhite, width: 3) with { LineHeight = 25 }, align: TextAlign.Left);
        lines.Label("textUILabel", "And you've a whole suitcase that isn't yours!\nWhat's in it?",
            Letters.Body with { LineHeight = 24 }, w: 632, h: 50, align: TextAlign.Left).UprightSize(480)
            .Set<Label>(static label =>
            {
                label.Fit = TextFit.FollowHeight;
                label.Pivot = Pivot.UpperLeft;
            });
        var voiceButton = row.RoundButton("btnVoice", "Sg_Voice", RoundLook.Paper, 324, 0, size: 50).UprightAt(248, 0);
        voiceButton.FindChild("Ctrl_Btn").Group("btnVoiceAnimator").Animate(s_voiceStates)
            .Sprite("Lamp", "Sg_Voice", 0, 2, w: 28, h: 28, Paint.Curtain);
    }

    /// <summary>The voice button of a line lights up while the line is heard.</summary>
    static readonly StateSet s_voiceStates = new("StoryVoice", "Off",
    [
        Clip("Off", duration: 0, Hide()),
        Loop("On", 0.6f,
            ChangeBy(Self, "Scale", At(0, 0), At(0.3f, new Vector3(0.18f), Ease.InOut), At(0.6f, 0, Ease.InOut))),
    ]);
}
