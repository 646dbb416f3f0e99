using Quorel.Engine.Layout;
using Quorel.Engine.Widgets;
using Quorel.Features.Event.Top;
using Quorel.Ui.Chrome;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Content.Templates.Event;

/// <summary>The pages of events: a poster or a face at the left, and at the right how the player stands and where it goes on.</summary>
public sealed class EventTopTemplates : ITemplates
{
    const string Folder = "Prefab/UI/Event/Event_";

    public void Write(TemplateBook book)
    {
        book.Add(Folder + "Normal", static t =>
            Poster(t.Add<EventTopNormalMain>().Add<EventTopSeasonMain>()).Standing(true).Tickets(true).Ways(136, EventColumn.Story,
                EventColumn.Acting).Done());
        book.Add(Folder + "Camp", static t =>
            Poster<EventTopCampMain>(t).Standing(true, tight: true).Card().Tickets(true).Ways(88, EventColumn.Story, EventColumn.Acting).Done());
        book.Add(Folder + "Etude", static t => Poster<EventTopEtudeMain>(t).Standing(false, tight: true).Tickets(false)
            .Wide<EventTopEtudeCtrlPebbpon, EventTopEtudeButtonPebbpon,
                EventTopEtudeLabelPebbponInfo>("BtnGacha", "Pebble_Machine", "Pebble Machine", Words.Ev_Gacha, number: true).Ways(88, EventColumn.Story,
                    EventColumn.Acting).Done());
        book.Add(Folder + "Outing", static t => Poster<EventTopOutingMain>(t).Standing(true).Tickets(true)
            .Ways(136, EventColumn.Story, new("BtnOuting", "It_Pass", "Outing Map", Words.Ev_OutingMap, "LabelOutingInfo", static (t, button) =>
                {
                    t.Add<EventTopOutingCtrlOutingAct>();
                    button.Add<EventTopOutingButtonOutingAct>();
                })).Closed<EventTopOutingButtonOutingMapFree>("BtnOutingMapFree", "Outing Map", Words.Ev_OutingMap).Done());
        book.Add(Folder + "Revival_Normal", static t =>
            Poster<EventTopRevivalNormalMain>(t).Standing(false).Tickets(false).Ways(136, EventColumn.Story, EventColumn.Acting).Cleared().Done());
        book.Add(Folder + "Vote", static t =>
        {
            Somebody(t).Round("BtnChange", "Sg_Swap", RoundLook.Paper, 80, 470).Add<EventTopVoteButtonChange>();
            new EventColumn(t.Add<EventTopVoteMain>(), above: true).Standing(true, tight: true).Tickets(true).Wide<EventTopVoteCtrlYell,
                EventTopVoteButtonYell,
                    EventTopVoteLabelYell>("BtnEvYell", "Cn_Cheer", "Give Cheers", Words.Ev_SendYell).Ways(88, EventColumn.Story, EventColumn.Acting).Done();
        });
        book.Add(Folder + "Petit", static t =>
        {
            Somebody(t);
            var banner = t.Edge(UIAnchor.Side.BottomLeft).Group("Banner", 204, 196).Add<CommonAnimatorObject>().Moves(Moves.FromBottom);
            var button = banner.Sprite("BtnBanner", "Banner_Frame", 0, 0, 324, 156).Touch().Add<EventTopPetitBanner>().Add<CommonButton>(static press =>
                press.m_type = CommonButton.Type.Middle).Front(24);
            button.Picture("Texture", 316, 148).Front(-1);
            Until(t.Edge(UIAnchor.Side.BottomLeft).Group("CtrlInfo").Add<CommonAnimatorObject>().Moves(Moves.FromBottom), 204, 104).Front(30);
            new EventColumn(t.Add<EventTopPetitMain>(), above: true).Standing(false).Tickets(false)
                .Ways(136, new("BtnMainStory", "Ic_Story", "Main Story", Words.Ev_MainStory, "PopInfo", static (t, button) =>
                {
                    t.Add<EventTopPetitCtrlMainStory>();
                    button.Add<EventTopPetitButtonMainStory>();
                }), new("BtnActing", "Ic_Acting", "Departures", Words.Ev_Acting, null, static (_, button) => button.Add<EventTopPetitButtonActing>())).Done();
        });
    }

    /// <summary>With the event's poster and its last day.</summary>
    static EventColumn Poster<T>(TemplateMaker t) where T : EventTopMainBase, new() => Poster(t.Add<T>());

    static EventColumn Poster(TemplateMaker t)
    {
        var poster = t.Group("CtrlEvImg").Add<CommonAnimatorObject>().Moves(Moves.Fade).Group("Fit").Add<PosterFit>();
        poster.Picture("ImgMainVisual", UiRoot.DesignWidth, UiRoot.DesignHeight, UiRoot.DesignWidth / 2,
            UiRoot.DesignHeight / 2).Add<EventTopImgMainVisual>();
        var ribbon = Until(poster, 334, 94);
        poster.Front(-20);
        ribbon.Front();
        return new(t);
    }

    /// <summary>The event's last day on a ribbon.</summary>
    static TemplateMaker Until(TemplateMaker t, float x, float y)
    {
        var ribbon = t.Sprite("Ribbon", "Belt", x, y, 316, 34);
        ribbon.Label("LabelLimitDate", "Until 31 July, 12:00", Letters.Press.In(Paint.PaperWhite), 0, 1).Says(Words.Ev_Until).Add<EventTopLabelEvLimitDate>();
        return ribbon;
    }

    /// <summary>Somebody who speaks when tapped.</summary>
    static TemplateMaker Somebody(TemplateMaker t)
    {
        const float size = 0.86f;
        var place = t.Edge(UIAnchor.Side.BottomLeft);
        var chara = place.Group("CtrlChr").Add<EventTopCtrlChara>().Moves(Moves.FromLeft);
        chara.Picture("ImgChr", 800 * size, 1000 * size, 250, 230).Front(-20).Add<EventTopImgChr>();
        chara.Group("BtnVoice", 250, 320).Touch(400, 460, 0).Add<CommonButton>(static button => button.m_type = CommonButton.Type.Middle);
        var balloon = chara.Balloon("Balloon", "A vote! For me! Sign here!", 316, 138, "Nell", Paint.Curtain, 506, 350).Front(20);
        var text = balloon.Object.Child("Text")!;
        text.Name = "LabelText";
        text.Place += new System.Numerics.Vector3(0, -8, 0);
        var plate = balloon.Object.Child("Speaker")!;
        (plate.Name, plate.Child("Label")!.Name) = ("Plate", "Speaker");
        return place;
    }
}
