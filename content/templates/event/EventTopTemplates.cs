using Quorel.Engine.Layout;
using Quorel.Engine.Widgets;
using Quorel.Features.Event.Top;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Content.Templates.Event;

/// <summary>
/// The pages of events: a poster or a person at the left, and at the right the player's points and the ways to other
/// pages.
/// </summary>
public sealed class EventTopTemplates : ITemplates
{
    const string Folder = "Prefab/UI/Event/Event_";

    public void Write(TemplateBook book)
    {
        book.Add(Folder + "Normal", static t =>
        {
            Poster<EventTopImgMainVisual>(t.Add<EventTopNormalMain>());
            EventColumn.In<EventTopNormalCtrlMain>(t).Standing(true).Tickets(true)
                .Ways(136, EventColumn.Story, EventColumn.Acting).Done();
        });
        book.Add(Folder + "Season", static t =>
        {
            Poster<EventTopImgMainVisual>(t.Add<EventTopSeasonMain>());
            EventColumn.In<EventTopNormalCtrlMain>(t)
                .Standing<EventTopCtrlNextReward, EventTopSeasonButtonNextReward>(true).Tickets(true)
                .Ways(136, EventColumn.StoryWith<EventTopSeasonLabelEvStory>(), EventColumn.Acting).Done();
        });
        book.Add(Folder + "Camp", static t =>
        {
            Poster<EventTopImgMainVisual>(t.Add<EventTopCampMain>());
            EventColumn.In<EventTopCampCtrlMain>(t)
                .Standing<EventTopCtrlNextReward, EventTopCampButtonNextReward>(true, tight: true).Card().Tickets(true)
                .Ways(88, EventColumn.Story, EventColumn.Acting).Done();
        });
        book.Add(Folder + "Etude", static t =>
        {
            Poster<EventTopImgMainVisual>(t.Add<EventTopEtudeMain>());
            EventColumn.In<EventTopEtudeCtrlMain>(t)
                .Standing<EventTopEtudeCtrlNextReward, EventTopButtonNextReward>(false, tight: true)
                .Tickets<EventTopEtudeButtonRewardList>(false)
                .Wide<EventTopEtudeCtrlPebbpon, EventTopEtudeButtonPebbpon, EventTopEtudeLabelPebbponInfo>("BtnGacha",
                    "Pebble_Machine", "Pebble Machine", Words.Ev_Gacha, number: true)
                .Ways(88, EventColumn.Story,
                    EventColumn.ActingWith<EventTopEtudeCtrlEvActing, EventTopEtudeButtonEvActing,
                        EventTopEtudeLabelEvActing>())
                .Done();
        });
        book.Add(Folder + "Outing", static t =>
        {
            Poster<EventTopImgMainVisual>(t.Add<EventTopOutingMain>());
            EventColumn.In<EventTopOutingCtrlMain>(t)
                .Standing<EventTopOutingCtrlHasNextReward, EventTopOutingButtonNextReward>(true,
                    more: static row => row.Sprite("ImgTitle", "Icon_Class01", 166, 36, 28, 28)
                        .Add<EventTopOutingImgNextRewardPointTitle>(static sign => sign.m_spriteNameBase =
                            "Icon_Class0{0}")).Tickets<EventTopOutingButtonRewardList>(true)
                .Ways(136, EventColumn.StoryWith<EventTopOutingLabelEvStory>(),
                    new("BtnOutingMap", "It_Pass", "Outing Map", Words.Ev_OutingMap, static (t, button) =>
                    {
                        t.Add<EventTopOutingCtrlOutingMap>();
                        button.Add<EventTopOutingButtonOutingMap>();
                    }),
                    new("BtnOutingAct", "It_Pass", "Cast Outing", Words.Ev_OutingActPrep,
                        EventColumn.Is<EventTopOutingCtrlOutingAct, EventTopOutingButtonOutingAct,
                            EventTopOutingLabelOutingAct>))
                .Closed<EventTopOutingButtonOutingMapFree>("BtnOutingMapFree", "Outing Map", Words.Ev_OutingMap).Done();
        });
        book.Add(Folder + "Revival_Normal", Encore<EventTopRevivalButtonNextReward, EventTopRevivalLabelEvStory>);
        book.Add(Folder + "Revival_Season",
            Encore<EventTopRevivalSeasonButtonNextReward, EventTopRevivalSeasonLabelEvStory>);
        book.Add(Folder + "Vote", static t =>
        {
            Somebody<EventTopVoteCtrlChara, EventTopVoteButtonCharaVoice>(t.Add<EventTopVoteMain>())
                .Group("CtrlChangeBtn", 80, 470).Add<EventTopVoteCtrlChangeBtn>()
                .Round("BtnChange", "Sg_Swap", RoundLook.Paper, 0, 0).Add<EventTopVoteButtonChange>();
            EventColumn.In<EventTopVoteCtrlMain>(t, above: true).Standing(true, tight: true).Tickets(true)
                .Wide<EventTopVoteCtrlYell, EventTopVoteButtonYell, EventTopVoteLabelYell>("BtnEvYell", "Cn_Cheer",
                    "Give Cheers", Words.Ev_SendYell).Ways(88, EventColumn.Story, EventColumn.Acting).Done();
        });
        book.Add(Folder + "Petit", static t =>
        {
            Somebody<EventTopPetitCtrlChr, EventTopPetitButtonChrVoice>(t.Add<EventTopPetitMain>());
            var banner = Corner(t).Group("Banner", 204, 202).Add<CommonAnimatorObject>().Moves(Moves.FromBottom)
                .Group("CtrlBanner").Add<EventTopPetitCtrlBanner>();
            var button = banner.Sprite("BtnBanner", "Banner_Frame", 0, 0, 324, 156).Touch().Add<EventTopPetitBanner>()
                .Add<EventTopPetitButtonBanner>(static press => press.m_type = CommonButton.Type.Middle).Front(24);
            button.Picture("Texture", 316, 148).Front(-1);
            // The banner may be that of a boat, which leaves on another day than the event ends.
            Until(Corner(t).Group("Days").Add<CommonAnimatorObject>().Moves(Moves.FromBottom), 212, 110, 400, 62)
                .Front(30).Label("Whose", "Small Talk", Letters.Press.In(Paint.PaperWhite), -176, 1,
                align: TextAlign.Left).Says(Words.Ev_Title07);
            EventColumn.In<EventTopPetitCtrlMain>(t, above: true)
                .Standing<EventTopCtrlNextReward, EventTopPetitButtonNextReward>(false)
                .Tickets<EventTopPetitButtonRewardList>(false)
                .Ways(136,
                    new("BtnMainStory", "Ic_Story", "Main Story", Words.Ev_MainStory, static (t, button) =>
                    {
                        t.Add<EventTopPetitCtrlMainStory>();
                        button.Add<EventTopPetitButtonMainStory>();
                    }),
                    new("BtnActing", "Ic_Acting", "Departures", Words.Ev_Acting, static (_, button) =>
                    {
                        button.Add<EventTopPetitButtonActing>();
                        button.Inside("Ctrl_Btn/PopInfo").Says(Words.Ev_LessonsCount);
                    })).Done();
        });
    }

    static void Encore<TNext, TStory>(TemplateMaker t) where TNext : EventTopRevivalButtonNextReward, new()
        where TStory : EventTopRevivalLabelEvStory, new()
    {
        Poster<EventTopRevivalImgMainVisual>(t.Add<EventTopRevivalNormalMain>());
        EventColumn.In<EventTopRevivalNormalCtrlMain>(t).Standing<EventTopRevivalCtrlNextReward, TNext>(false)
            .Caution().Tickets<EventTopRevivalButtonRewardList>(false)
            .Ways(136, EventColumn.StoryWith<TStory>(), EventColumn.Acting).Cleared()
            .Done<EventTopCtrlOpenOrCloseOrClear>(static (parts, clear) => parts.m_clearObjList = clear);
    }

    /// <summary>Adds the event's poster and its last day.</summary>
    static void Poster<TPicture>(TemplateMaker t) where TPicture : EventTopImgMainVisual, new()
    {
        var poster = t.Group("CtrlEvImg").Add<EventTopNormalCtrlEvImg>().Moves(Moves.Fade).Group("Fit")
            .Add<PosterFit>();
        poster.Picture("ImgMainVisual", UiRoot.DesignWidth, UiRoot.DesignHeight, UiRoot.DesignWidth / 2,
            UiRoot.DesignHeight / 2).Add<TPicture>();
        poster.Picture("Mirror", UiRoot.DesignWidth, UiRoot.DesignHeight, UiRoot.DesignWidth * 1.5f,
            UiRoot.DesignHeight / 2).Object.Scale = new(-1, 1, 1);
        // In upright windows the poster hangs above the stage, with a valance at its lower edge.
        poster.Group("High").Add<ShapeSwitch>()
            .Sprite("Valance", "Valance", UiRoot.DesignWidth / 2, -20, UiRoot.DesignWidth + 64).Front(2)
            .Set<Sprite>(static valance => valance.Kind = SpriteKind.Tiled);
        // The event's name on the poster ends above the ribbon.
        var ribbon = Until(poster, 334, 98).UprightBy(0, -18, 1.4f);
        poster.Front(-20);
        ribbon.Front();
    }

    /// <summary>Adds a ribbon with the event's last day.</summary>
    static TemplateMaker Until(TemplateMaker t, float x, float y, float w = 316, float at = 0)
    {
        var ribbon = t.Sprite("CtrlInfo", "Belt", x, y, w, 34).Add<EventTopNormalCtrlInfo>();
        ribbon.Label("LabelLimitDate", "Until 31 July, 12:00", Letters.Press.In(Paint.PaperWhite), at, 1)
            .Add<EventTopLabelEvLimitDate>();
        return ribbon;
    }

    /// <summary>Adds the corner where a person stands, in upright windows nearer and above a higher footer.</summary>
    static TemplateMaker Corner(TemplateMaker t) => t.Edge(UIAnchor.Side.BottomLeft).Upright(1.35f, 0, 10);

    /// <summary>Adds a person who speaks when tapped.</summary>
    static TemplateMaker Somebody<TChara, TVoice>(TemplateMaker t) where TChara : EventTopCtrlChara, new()
        where TVoice : CommonButton, new()
    {
        const float size = 0.86f;
        var place = Corner(t);
        var chara = place.Group("CtrlChr").Add<TChara>().Moves(Moves.FromLeft);
        chara.Picture("ImgChr", 800 * size, 1000 * size, 250, 230).Front(-20).Add<EventTopImgChr>();
        chara.Group("BtnVoice", 250, 320).Touch(400, 460, 0)
            .Add<TVoice>(static button => button.m_type = CommonButton.Type.Middle);
        var balloon = chara.Balloon("Balloon", "A vote! For me! Sign here!", 316, 138, "Nell", Paint.Curtain, 506, 350)
            .Front(20);
        var text = balloon.Object.Child("Text")!;
        text.Name = "LabelText";
        text.Place += new System.Numerics.Vector3(0, -8, 0);
        var plate = balloon.Object.Child("Speaker")!;
        (plate.Name, plate.Child("Label")!.Name) = ("Plate", "Speaker");
        return place;
    }
}
