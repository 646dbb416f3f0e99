/*
 * Writes the pages of nine kinds of event, each registered under a path that begins with Folder.
 * Each page method adds the page's main component, then fills the left with AddPoster or AddPerson
 * and the right with an EventColumn. The two encore pages share AddEncore and differ just in its
 * type arguments. The calls on a column form a chain whose order is the order on the page, because
 * each part takes its height from the room that is left. Finish closes the chain, as it hands over
 * the lists of parts that the earlier calls have gathered.
 */
using Quorel.Engine.Widgets;
using Quorel.Features.Event.Top;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Content.Templates.Event;

/// <summary>
/// The pages of events: a poster or a person at the left, and at the right the player's points and the buttons that
/// lead to other pages.
/// </summary>
public sealed class EventTopTemplates : ITemplates
{
    /// <summary>
    /// The start of each path; the rest is the kind of event. Two kinds go by another name in the
    /// methods here: "Etude" is written by WriteDuel and "Petit" by WriteSmallEvent.
    /// </summary>
    const string Folder = "Prefab/UI/Event/Event_";

    public void Write(TemplateBook templates)
    {
        templates.Add(Folder + "Normal", WriteNormal);
        templates.Add(Folder + "Season", WriteSeason);
        templates.Add(Folder + "Camp", WriteCamp);
        templates.Add(Folder + "Etude", WriteDuel);
        templates.Add(Folder + "Outing", WriteOuting);
        // The same method serves both encore pages. The type arguments choose the button for the
        // next reward and the label of the story link.
        templates.Add(Folder + "Revival_Normal",
            AddEncore<EventTopRevivalButtonNextReward, EventTopRevivalLabelEvStory>);
        templates.Add(Folder + "Revival_Season",
            AddEncore<EventTopRevivalSeasonButtonNextReward, EventTopRevivalSeasonLabelEvStory>);
        templates.Add(Folder + "Vote", WriteVote);
        templates.Add(Folder + "Petit", WriteSmallEvent);
    }

    static void WriteNormal(TemplateMaker t)
    {
        AddPoster<EventTopImgMainVisual>(t.Add<EventTopNormalMain>());
        // The column starts at y 232. The board, 222 high, has its middle at 121, the tickets
        // theirs at -26 and the page links at -130, with gaps of 12. The links therefore end at
        // -198.
        EventColumn.Create<EventTopNormalCtrlMain>(t).AddStanding(hasRanking: true).AddTickets(hasRanking: true)
            .AddPageLinks(height: 136, EventColumn.Story, EventColumn.Acting).Finish();
    }

    static void WriteSeason(TemplateMaker t)
    {
        AddPoster<EventTopImgMainVisual>(t.Add<EventTopSeasonMain>());
        EventColumn.Create<EventTopNormalCtrlMain>(t)
            .AddStanding<EventTopCtrlNextReward, EventTopSeasonButtonNextReward>(hasRanking: true)
            .AddTickets(hasRanking: true)
            .AddPageLinks(height: 136, EventColumn.CreateStoryLink<EventTopSeasonLabelEvStory>(), EventColumn.Acting)
            .Finish();
    }

    static void WriteCamp(TemplateMaker t)
    {
        AddPoster<EventTopImgMainVisual>(t.Add<EventTopCampMain>());
        // The card takes 84 and a gap of 12, so this page uses the smaller board and links that
        // are 88 high instead of 136. Even so the links end at -224, lower than on the normal
        // page.
        EventColumn.Create<EventTopCampCtrlMain>(t)
            .AddStanding<EventTopCtrlNextReward, EventTopCampButtonNextReward>(hasRanking: true, isBoardSmall: true)
            .AddCard()
            .AddTickets(hasRanking: true)
            .AddPageLinks(height: 88, EventColumn.Story, EventColumn.Acting).Finish();
    }

    static void WriteDuel(TemplateMaker t)
    {
        AddPoster<EventTopImgMainVisual>(t.Add<EventTopEtudeMain>());
        // Without a ranking the board leaves out the player's place, and two tickets, each 202
        // wide, take the room of three. The wide button makes the smaller board and the low links
        // necessary, as the card does for a camp.
        EventColumn.Create<EventTopEtudeCtrlMain>(t)
            .AddStanding<EventTopEtudeCtrlNextReward, EventTopButtonNextReward>(hasRanking: false, isBoardSmall: true)
            .AddTickets<EventTopEtudeButtonRewardList>(hasRanking: false)
            .AddWideButton<EventTopEtudeCtrlPebbpon, EventTopEtudeButtonPebbpon, EventTopEtudeLabelPebbponInfo>(
                "BtnGacha", "Pebble_Machine", "Pebble Machine", Words.Ev_Gacha, hasNumber: true)
            .AddPageLinks(height: 88, EventColumn.Story,
                EventColumn.CreateActingLink<EventTopEtudeCtrlEvActing, EventTopEtudeButtonEvActing,
                    EventTopEtudeLabelEvActing>())
            .Finish();
    }

    static void WriteOuting(TemplateMaker t)
    {
        AddPoster<EventTopImgMainVisual>(t.Add<EventTopOutingMain>());
        // There are three page links but two places: the map and the cast's outing both lie at the
        // right, at x 106. Finish puts both in the list of parts shown during the event, so that
        // list does not choose between them.
        EventColumn.Create<EventTopOutingCtrlMain>(t)
            .AddStanding<EventTopOutingCtrlHasNextReward, EventTopOutingButtonNextReward>(hasRanking: true,
                addDetails: static row => row.Sprite("ImgTitle", "Icon_Class01", 166, 36, w: 28, h: 28)
                    .Add<EventTopOutingImgNextRewardPointTitle>(static sign => sign.m_spriteNameBase =
                        "Icon_Class0{0}")).AddTickets<EventTopOutingButtonRewardList>(hasRanking: true)
            .AddPageLinks(height: 136, EventColumn.CreateStoryLink<EventTopOutingLabelEvStory>(),
                new("BtnOutingMap", "It_Pass", "Outing Map", Words.Ev_OutingMap, static (t, button) =>
                {
                    // This link has components for its place and its button but none for the line
                    // "PopInfo", which AddComponents would require. The link's name still has to
                    // begin with three letters to drop, since AddPageLinks turns "BtnOutingMap"
                    // into "CtrlOutingMap" for the place.
                    t.Add<EventTopOutingCtrlOutingMap>();
                    button.Add<EventTopOutingButtonOutingMap>();
                }),
                new("BtnOutingAct", "It_Pass", "Cast Outing", Words.Ev_OutingActPrep,
                    EventColumn.AddComponents<EventTopOutingCtrlOutingAct, EventTopOutingButtonOutingAct,
                        EventTopOutingLabelOutingAct>))
            .AddTicketAfterEvent<EventTopOutingButtonOutingMapFree>(
                "BtnOutingMapFree", "Outing Map", Words.Ev_OutingMap)
            .Finish();
    }

    static void WriteVote(TemplateMaker t)
    {
        // AddPerson returns the corner, not the person. So the round button is a neighbour of
        // "CtrlChr" and does not move with it when the person comes in from the left.
        AddPerson<EventTopVoteCtrlChara, EventTopVoteButtonCharaVoice>(t.Add<EventTopVoteMain>())
            .Group("CtrlChangeBtn", 80, 470).Add<EventTopVoteCtrlChangeBtn>()
            .RoundButton("BtnChange", "Sg_Swap", RoundLook.Paper, 0, 0).Add<EventTopVoteButtonChange>();
        // The order of heights is 196, 48, 72 and 88, which puts the lower edge of the links at
        // -212, as on the duel's page. Passing hasPerson tells the column's fit that a person
        // shares the page.
        EventColumn.Create<EventTopVoteCtrlMain>(t, hasPerson: true).AddStanding(hasRanking: true, isBoardSmall: true)
            .AddTickets(hasRanking: true)
            .AddWideButton<EventTopVoteCtrlYell, EventTopVoteButtonYell, EventTopVoteLabelYell>("BtnEvYell", "Cn_Cheer",
                "Give Cheers", Words.Ev_SendYell).AddPageLinks(height: 88, EventColumn.Story, EventColumn.Acting)
            .Finish();
    }

    static void WriteSmallEvent(TemplateMaker t)
    {
        AddPerson<EventTopPetitCtrlChr, EventTopPetitButtonChrVoice>(t.Add<EventTopPetitMain>());
        // The banner gets a corner of its own, apart from the person's, because it comes in from
        // the bottom and the person from the left. The ribbon with the last day does the same
        // below.
        var banner = AddCorner(t).Group("Banner", 204, 209).Add<CommonAnimatorObject>().Animate(Moves.FromBottom)
            .Group("CtrlBanner").Add<EventTopPetitCtrlBanner>();
        var button = banner.Sprite("BtnBanner", "Banner_Frame", 0, 0, w: 324, h: 156).AddTouchArea()
            .Add<EventTopPetitBanner>()
            .Add<EventTopPetitButtonBanner>(static press => press.m_type = CommonButton.Type.Middle)
            .BringForward(24);
        // The picture is 8 smaller than the frame in both directions and lies behind it, so the
        // frame covers its edge by 4 on each side.
        button.Picture("Texture", w: 316, h: 148).SendBack(1);
        // The ribbon with the last day names the event, because the banner may show a draw that ends on another day.
        var days = AddCorner(t).Group("Days").Add<CommonAnimatorObject>().Animate(Moves.FromBottom);
        // The ribbon is wider than on a poster, 400 instead of 316, to hold two texts. The date
        // moves 62 to the right, and the event's name starts at -176, which is 24 from the
        // ribbon's left end.
        AddLastDay(days, 212, 117, w: 400, labelX: 62).BringForward(30)
            .Label("Whose", "Small Talk", // the event whose last day this is
                Letters.BodyBold.WithColour(Paint.PaperWhite), -176, 1, align: TextAlign.Left)
            .Says(Words.Ev_Title07);
        EventColumn.Create<EventTopPetitCtrlMain>(t, hasPerson: true)
            .AddStanding<EventTopCtrlNextReward, EventTopPetitButtonNextReward>(hasRanking: false)
            .AddTickets<EventTopPetitButtonRewardList>(hasRanking: false)
            .AddPageLinks(height: 136,
                new("BtnMainStory", "Ic_Story", "Main Story", Words.Ev_MainStory, static (t, button) =>
                {
                    t.Add<EventTopPetitCtrlMainStory>();
                    button.Add<EventTopPetitButtonMainStory>();
                }),
                new("BtnActing", "Ic_Acting", "Departures", Words.Ev_Acting, static (_, button) =>
                {
                    // This link adds nothing to its place, so the first argument is ignored. The
                    // line below its name gets its words from Says instead of a label component.
                    button.Add<EventTopPetitButtonActing>();
                    button.FindChild("Ctrl_Btn/PopInfo").Says(Words.Ev_LessonsCount);
                })).Finish();
    }

    /// <summary>
    /// Two calls depend on the ones before them. AddCaution looks for the "Board" that AddStanding
    /// makes. AddClearedButton works out the place of the presents ticket from where AddPageLinks
    /// stopped: the next part would begin at -138, and adding half a ticket, 32, and the gap, 12,
    /// gives -94, the ticket's own middle. A part added between the two would move the button away
    /// from it. Finish needs its callback here because the encore has a third list, for the time
    /// after clearing.
    /// </summary>
    static void AddEncore<TNext, TStory>(TemplateMaker t) where TNext : EventTopRevivalButtonNextReward, new()
        where TStory : EventTopRevivalLabelEvStory, new()
    {
        AddPoster<EventTopRevivalImgMainVisual>(t.Add<EventTopRevivalNormalMain>());
        EventColumn.Create<EventTopRevivalNormalCtrlMain>(t)
            .AddStanding<EventTopRevivalCtrlNextReward, TNext>(hasRanking: false).AddCaution()
            .AddTickets<EventTopRevivalButtonRewardList>(hasRanking: false)
            .AddPageLinks(height: 136, EventColumn.CreateStoryLink<TStory>(), EventColumn.Acting).AddClearedButton()
            .Finish<EventTopCtrlOpenOrCloseOrClear>(
                static (parts, partsAfterClearing) => parts.m_clearObjList = partsAfterClearing);
    }

    /// <summary>Adds the event's poster and its last day.</summary>
    static void AddPoster<TPicture>(TemplateMaker t) where TPicture : EventTopImgMainVisual, new()
    {
        // The outer group fades in, and the inner group "Fit" carries the component that fits the
        // poster. The pictures, valance and ribbon are all children of "Fit", so they keep their
        // places relative to each other. Positions count from the poster's lower left corner.
        var poster = t.Group("CtrlEvImg").Add<EventTopNormalCtrlEvImg>().Animate(Moves.Fade).Group("Fit")
            .Add<PosterFit>();
        // In wide windows the pictures hang higher, so that the ribbon has room between the event's name and the
        // footer.
        const float wideRise = 12, y = UiRoot.DesignHeight / 2 + wideRise;
        // The picture's middle is at half the width, so it covers x 0 to DesignWidth, and its
        // mirror begins exactly where it ends. UprightBy takes the rise away again in upright
        // windows. Both pictures need the same y, or the seam between them would show a step.
        poster.Picture("ImgMainVisual", UiRoot.DesignWidth, UiRoot.DesignHeight, x: UiRoot.DesignWidth / 2, y)
            .UprightBy(0, -wideRise).Add<TPicture>();
        // Wide windows show the mirrored poster beside the first, so that no head is cut off.
        poster.Picture("Mirror", UiRoot.DesignWidth, UiRoot.DesignHeight, x: UiRoot.DesignWidth * 1.5f, y)
            .UprightBy(0, -wideRise).Object.Scale = new(-1, 1, 1);
        // In upright windows the poster hangs above the stage, with a valance at its lower edge.
        poster.UprightOnly("High").Sprite("Valance", "Valance", UiRoot.DesignWidth / 2, -20, w: UiRoot.DesignWidth + 64)
            .BringForward(2).Set<Sprite>(static valance => valance.Kind = SpriteKind.Tiled);
        // The ribbon hangs below the event's name, which is drawn on the poster.
        var ribbon = AddLastDay(poster, 334, 104).UprightBy(0, -32, scale: 1.4f);
        // The ribbon is a child of the poster, so it is brought forward after the whole poster has
        // gone back.
        poster.SendBack(20);
        ribbon.BringForward();
    }

    /// <summary>Adds a ribbon with the event's last day.</summary>
    static TemplateMaker AddLastDay(TemplateMaker t, float x, float y, float w = 316, float labelX = 0)
    {
        // Callers get the ribbon itself back, so that they can move it, as AddPoster does, or put
        // another label on it, as the small event does.
        var ribbon = t.Sprite("CtrlInfo", "Belt", x, y, w, h: 34).Add<EventTopNormalCtrlInfo>();
        ribbon.Label("LabelLimitDate", "Until 31 July, 12:00", Letters.BodyBold.WithColour(Paint.PaperWhite), labelX, 1)
            .Add<EventTopLabelEvLimitDate>();
        return ribbon;
    }

    /// <summary>Adds the corner where a person stands, in upright windows nearer and above a higher footer.</summary>
    static TemplateMaker AddCorner(TemplateMaker t) => t.Edge(UIAnchor.Side.BottomLeft).GrowUpright(1.35f, x: 0, y: 10);

    /// <summary>Adds a person who speaks when tapped.</summary>
    static TemplateMaker AddPerson<TChara, TVoice>(TemplateMaker t) where TChara : EventTopCtrlChara, new()
        where TVoice : CommonButton, new()
    {
        // Scales the figure's 800 by 1000 down to 688 by 860; its place is not scaled. With its
        // middle at y 230 the picture reaches 200 below the corner's origin, and that part is
        // meant to lie low.
        const float figureScale = 0.86f;
        var personPlace = AddCorner(t);
        var person = personPlace.Group("CtrlChr").Add<TChara>().Animate(Moves.FromLeft);
        person.Picture("ImgChr", w: 800 * figureScale, h: 1000 * figureScale, x: 250, y: 230).SendBack(20)
            .Add<EventTopImgChr>();
        // The area that takes the tap is smaller than the picture: it spans x 50 to 450 and y 90
        // to 550, while the picture spans -94 to 594 and -200 to 660. Move both together when the
        // figure changes its place.
        person.Group("BtnVoice", 250, 320).AddTouchArea(w: 400, h: 460, depth: 0)
            .Add<TVoice>(static button => button.m_type = CommonButton.Type.Middle);
        var balloon = person.Balloon("Balloon", "A vote! For me! Sign here!", w: 316, h: 138, "Nell", Paint.Curtain,
            x: 506, y: 350).BringForward(20);
        // Balloon names its parts "Text" and "Speaker", so they are looked up by these names first
        // and renamed afterwards.
        var text = balloon.Object.FindChild("Text")!;
        text.Name = "LabelText";
        text.Position += new System.Numerics.Vector3(0, -8, 0);
        // The name "Speaker" passes from the plate to the label on it, and the plate becomes
        // "Plate". The plate is held in a variable, so its label can still be found while the
        // names change. A later search for "Speaker" is meant to find the label.
        var plate = balloon.Object.FindChild("Speaker")!;
        (plate.Name, plate.FindChild("Label")!.Name) = ("Plate", "Speaker");
        // The corner goes back to the caller, so that further parts can stand beside the person
        // without taking part in the person's animation.
        return personPlace;
    }
}
