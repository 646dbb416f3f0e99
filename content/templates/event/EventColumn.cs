using Quorel.Engine.Scenes;
using Quorel.Engine.Widgets;
using Quorel.Features.Event.Top;
using Quorel.Ui.Core;
using Quorel.Ui.Widgets;
using Common = Quorel.Text.FixedStringAppStringCmn.ID;
using Words = Quorel.Text.FixedStringAppStringEvent.ID;

namespace Quorel.Content.Templates.Event;

/// <summary>The right column of an event's page, written from top to bottom.</summary>
sealed class EventColumn
{
    /// <summary>
    /// A large button that leads to another page. "PopInfo" is the line below its name, such as "Episode 5".
    /// </summary>
    public sealed record PageLink(string Name, string Icon, string Text, Words Word,
        Action<TemplateMaker, TemplateMaker>? AddToLinkAndButton = null);

    const float Width = 412, Gap = 12, Margin = 24;
    const int RewardsAtOnce = 8;

    public static readonly PageLink Story = CreateStoryLink<EventTopLabelEvStory>();
    public static readonly PageLink Acting =
        CreateActingLink<EventTopCtrlEvActing, EventTopButtonEvActing, EventTopLabelEvActing>();

    public static PageLink CreateStoryLink<TLabel>() where TLabel : EventTopLabelEvStory, new() =>
        new("BtnEvStory", "Ic_Story", "Event Story", Words.Ev_EventStory,
            AddComponents<EventTopCtrlEvStory, EventTopButtonEvStory, TLabel>);

    public static PageLink CreateActingLink<TControl, TButton, TLabel>() where TControl : EventTopCtrlEvActing, new()
        where TButton : EventTopButtonEvActing, new() where TLabel : EventTopLabelEvActing, new() =>
            new("BtnEvActing", "Ic_Acting", "Departures", Words.Ev_EventActing,
                AddComponents<TControl, TButton, TLabel>);

    /// <summary>
    /// Adds the components of a page link: to the link itself, to its button, and to the line below the button's name.
    /// </summary>
    public static void AddComponents<TControl, TButton, TLabel>(TemplateMaker t, TemplateMaker button)
        where TControl : Component, new() where TButton : CommonButton, new() where TLabel : Component, new()
    {
        t.Add<TControl>();
        button.Add<TButton>().FindChild("Ctrl_Btn/PopInfo").Add<TLabel>();
    }

    readonly TemplateMaker m_column;
    readonly List<SceneObject> m_partsShownDuringEvent = [], m_partsShownAfterEvent = [],
        m_partsShownAfterClearedEncore = [];
    float m_nextTopY = 232;

    EventColumn(TemplateMaker column) => m_column = column;

    /// <summary>Creates an empty column at the right of an event's page.</summary>
    /// <param name="hasPerson">Whether a person stands at the left, and in upright windows below the column.</param>
    /// <typeparam name="TMain">The component of the column for this kind of event.</typeparam>
    public static EventColumn Create<TMain>(TemplateMaker page, bool hasPerson = false)
        where TMain : EventTopNormalCtrlMain, new()
    {
        const float x = -Margin - Width / 2;
        return new(page.Edge(UIAnchor.Side.Right, x)
            .Add<ColumnFit>(fit => (fit.m_x, fit.IsAbovePerson) = (x, hasPerson))
            .Group("CtrlMain").Add<TMain>().Animate(Moves.FromRight));
    }

    /// <summary>Reserves the next part of the column, and returns the Y of that part's middle.</summary>
    float TakeNextY(float height)
    {
        float middleY = m_nextTopY - height / 2;
        m_nextTopY -= height + Gap;
        return middleY;
    }

    /// <summary>Adds the player's points and place, and the next reward or, after the event, a closing note.</summary>
    /// <param name="isBoardSmall">Whether the board is smaller, as more follows below.</param>
    public EventColumn AddStanding(bool hasRanking, bool isBoardSmall = false) =>
        AddStanding<EventTopCtrlNextReward, EventTopButtonNextReward>(hasRanking, isBoardSmall);

    /// <param name="addDetails">Adds what else there is to say about the next reward.</param>
    /// <typeparam name="TNext">The component that knows which reward comes next.</typeparam>
    /// <typeparam name="TButton">The button that tells more about the next reward.</typeparam>
    public EventColumn AddStanding<TNext, TButton>(bool hasRanking, bool isBoardSmall = false,
        Action<TemplateMaker>? addDetails = null)
        where TNext : EventTopCtrlNextReward, new() where TButton : EventTopButtonNextReward, new()
    {
        float height = isBoardSmall ? 196 : 222, nextRewardHeight = height - 100,
            nextRewardY = -height / 2 + 14 + nextRewardHeight / 2;
        var board = m_column.Board("Board", Width, h: height, x: 0, y: TakeNextY(height));
        var points = board.Group("CtrlNormalOrSeason", 0, height / 2 - 39).Add<EventTopNormalCtrlNormalOrSeason>();
        points.Label("LabelTitle", "Your points", Letters.Secondary, -182, 16, align: TextAlign.Left)
            .Add<EventTopNormalLabelEvPointTitle>();
        points.Group("CtrlEventPoint", -182, -14).Add<EventTopCtrlEvPoint>()
            .Label("LabelNum", "84,320", Letters.Name with { Size = 28 }, 0, 0, align: TextAlign.Left)
            .MaxWidth(138).Add<EventTopLabelEvPoint>();
        var collectedItems = points.Group("CtrlEventItem", -164, -14).Add<EventTopSeasonCtrlEvPoint>().Off();
        collectedItems.Picture("ImgEvItem", w: 36, h: 36).Add<EventTopSeasonImgEvItem>();
        collectedItems.Label("LabelEvItemNum", "412", Letters.Name with { Size = 28 }, 28, 0, align: TextAlign.Left)
            .MaxWidth(92).Add<EventTopSeasonLabelEvPoint>();
        if (hasRanking)
        {
            var playersPlace = board.Group("CtrlRanking", 0, height / 2 - 39).Add<EventTopCtrlRankingLabel>();
            playersPlace.Label("LabelTitle", "Your place", Letters.Secondary, 182, 16, align: TextAlign.Right)
                .Add<EventTopLabelRankingTitle>();
            playersPlace.Label("LabelNum", "4", Letters.Name with { Size = 28 }, 182, -14, align: TextAlign.Right)
                .Add<EventTopLabelRankingNum>();
            playersPlace.Label("LabelAway", "Place 20 is\n5,051 away.",
                Letters.Note with { LineHeight = 19 }, 22, 1, w: 150, h: 44);
        }
        var nextReward = board.Group("CtrlNextReward", 0, nextRewardY).Add<TNext>();
        var row = nextReward.Row("BtnConfirm", w: 384, nextRewardHeight)
            .Add<TButton>(static button => button.m_type = CommonButton.Type.Middle); // its sound
        row.Sprite("Frame", "Inset", -140, 1, w: 82, h: 82);
        row.Picture("Icon", w: 70, h: 70, x: -140, y: 2);
        row.Sprite("Done", "Badge_Clear", -140, 2);
        row.Label("LabelTitle", "Next reward", Letters.Note, -84, nextRewardHeight * 0.3f, align: TextAlign.Left);
        row.Label("LabelName", "Encore Button R", Letters.BodyBold, -84,
            nextRewardHeight * 0.1f, w: 266, align: TextAlign.Left);
        // "Scoops" are the points of an event; the next event calls them something else.
        row.Label("LabelNum", "680 scoops to go", Letters.Secondary, -84, -nextRewardHeight * 0.11f,
            align: TextAlign.Left)
            .Add<EventTopLabelNextRewardPoint>();
        var gauge = row.Gauge("Slot", GaugeOf.Exp, w: 256, filledShare: 0.8f, x: 46,
            y: -nextRewardHeight * 0.31f, isSmall: true);
        gauge.Object.FindChild("Fill")!.Name = "Gauge";
        addDetails?.Invoke(row);
        m_partsShownDuringEvent.Add(nextReward.Object);
        m_partsShownAfterClearedEncore.Add(nextReward.Object);
        var closingNote = board.Sprite("Finale", "Inset", 0, nextRewardY, w: 384, nextRewardHeight);
        closingNote.Label("Text", "It's over, and everybody got home. Thank you.", Letters.Body, 0, 0, w: 340, h: 90)
            .Says(Words.Ev_Title03_FlowText02);
        var finalPlace = closingNote.Add<EventTopCtrlFinale>().Group("FinaleObjects").Off();
        finalPlace.Label("LabelPlace", "4",
            new Letters(60, Engine.Text.FontWeight.ExtraBold, Paint.Curtain).Outlined(Paint.PaperWhite, width: 4),
            x: -130, y: 0);
        finalPlace.Sprite("Medal", "Place_1", -172, 26, w: 40, h: 40).BringForward(2);
        var rewards = finalPlace.Group("Rewards");
        for (int i = 0; i < RewardsAtOnce; i++)
        {
            const int perLine = 4;
            int column = i % perLine, y = i < perLine ? 23 : -23;
            rewards.Picture($"Reward{i + 1}", w: 44, h: 44, x: -52 + column * 54, y).BringForward(40);
        }
        m_partsShownAfterEvent.Add(closingNote.Object);
        return this;
    }

    /// <summary>Adds a note beside the points: they count for this encore only.</summary>
    public EventColumn AddCaution()
    {
        m_column.FindChild("Board").Label("CtrlCaution", "Memories count for\nthis encore only.",
            Letters.Note with { LineHeight = 19 }, 182, 72, w: 220, h: 44, TextAlign.Right).Says(Words.Ev_EncoreOnly)
            .Add<CommonLabelObject>();
        return this;
    }

    /// <summary>Adds the card that a camp trains.</summary>
    public EventColumn AddCard()
    {
        var row = m_column.Row("BtnCard", Width, h: 84, y: TakeNextY(height: 84))
            .Add<EventTopCampButtonConfirmRewardCard>(static button => button.m_type = CommonButton.Type.Middle);
        row.Group("LinkIcon", -160, 1).Add<EventTopCampCtrlCardIcon>().Object.Scale = new(0.6f, 0.6f, 1);
        row.Label("LabelCardName", "Milo", Letters.BodyBold, -112, 20, align: TextAlign.Left);
        var growth = row.Group("CtrlCardInfoOnOpen").Add<EventTopCampCtrlCardInfoOnOpen>();
        growth.Label("LabelCaution", "Not yours yet",
            Letters.Note.WithColour(Paint.Curtain), 186, 20, align: TextAlign.Right);
        AddGrowth("Level", "Cn_Exp", x: -112);
        AddGrowth("Training", "It_Chalk", x: 14);
        growth.Sprite("Star", "Star_1", 146, -14, w: 26, h: 26);
        growth.Label("LabelSkillNum", "Lv 2", Letters.NoteBold, 162, -14, align: TextAlign.Left);
        m_partsShownDuringEvent.Add(growth.Object);
        m_partsShownAfterEvent.Add(row.Label("LabelCardInfoOnClose", "It took the last boat home",
            Letters.Secondary, -112, -14, align: TextAlign.Left).Add<EventTopCampLabelCardInfoOnClose>().Object);
        return this;

        void AddGrowth(string name, string icon, float x)
        {
            growth.Sprite(name + "Icon", icon, x + 10, -14, w: 26, h: 26);
            growth.Label($"Label{name}Num", "3/50", Letters.NoteBold, x + 28, -8, align: TextAlign.Left)
                .Add<EventTopLabelCurrentAndMax>();
            growth.Gauge(name + "Slot", GaugeOf.Exp, w: 84, filledShare: 0.5f, x: x + 68, y: -24, isSmall: true).Object
                .FindChild("Fill")!.Name = name;
        }
    }

    /// <summary>Adds small buttons in a row: the rewards, the ranking if there is one, and the help.</summary>
    public EventColumn AddTickets(bool hasRanking) => AddTickets<EventTopButtonRewardList>(hasRanking);

    public EventColumn AddTickets<TRewards>(bool hasRanking) where TRewards : EventTopButtonRewardList, new()
    {
        float y = TakeNextY(height: 48), w = hasRanking ? 134 : 202, ticketDistance = w + 5;
        int ticketCount = hasRanking ? 3 : 2, ticketIndex = 0;
        AddTicket("BtnRewardList", "Rewards", Words.Ev_Reward).Add<TRewards>();
        if (hasRanking) AddTicket("BtnRanking", "Ranking", Words.Ev_Title02).Add<EventTopButtonRanking>();
        AddTicket("BtnHowTo", "Help", Words.Ev_Vo_Btn04).Add<EventTopButtonHowTo>();
        return this;

        TemplateMaker AddTicket(string name, string text, Words word) =>
            m_column.Ticket(name, text, TicketLook.Negative,
                x: (ticketIndex++ - (ticketCount - 1) / 2f) * ticketDistance, y, isSmall: true, w).Says(word);
    }

    /// <summary>Adds a wide button for what matters most in this kind of event. It stays after the end.</summary>
    /// <param name="hasNumber">Whether there is a number at the right of the button.</param>
    /// <typeparam name="TControl">The component that knows the button, the line below its name, and the
    /// number.</typeparam>
    public EventColumn AddWideButton<TControl, TButton, TInfo>(string name, string icon, string text, Words word,
        bool hasNumber = false) where TControl : Component, new() where TButton : CommonButton, new()
            where TInfo : CommonLabelObject, new()
    {
        var place = m_column.Group(name, 0, TakeNextY(height: 72)).Add<TControl>();
        var button = place.SmallPageButton("Btn", icon, text, 0, 0, Width, h: 72).Says(word).Add<TButton>()
            .FindChild("Ctrl_Btn");
        AlignLeft(button, iconX: -166, iconY: 2, iconSize: 52, labelX: -128, labelY: 13);
        button.Label("Info", "You have cheers to give", Letters.Note, -128, -13, align: TextAlign.Left).Add<TInfo>();
        if (hasNumber)
            button.Label("Number", "1,250", Letters.Name, 182, 0, align: TextAlign.Right)
                .Add<EventTopLabelRemainingEvPoint>();
        return this;
    }

    /// <summary>
    /// Adds two buttons side by side that lead to other pages. Further buttons lie where the second is, and are shown
    /// while the second is hidden.
    /// </summary>
    public EventColumn AddPageLinks(float height, params PageLink[] links)
    {
        bool isTall = height > 100;
        // Low buttons have no room for the ribbon that nods at their upper edge, so the gap above them is wider.
        if (!isTall) m_nextTopY -= 4;
        float w = (Width - Gap) / 2, y = TakeNextY(height);
        for (int i = 0; i < links.Length; i++)
        {
            var link = links[i];
            float x = (i == 0 ? -0.5f : 0.5f) * (w + Gap);
            string nameWithoutBtn = link.Name[3..];
            var place = m_column.Group("Ctrl" + nameWithoutBtn, x, y);
            var button = place.SmallPageButton(link.Name, link.Icon, link.Text, 0, 0, w, h: height).Says(link.Word)
                .FindChild("Ctrl_Btn");
            // All buttons but the first lead to where the player wins points for the event, and have a bright sheet.
            if (i > 0) button.FindChild("Base").Set<Sprite>(static sheet => sheet.Name = "Row_1");
            if (isTall) PlaceIconAndLabel(button, iconX: 0, iconY: 38, iconSize: 52, labelX: 0, labelY: -4);
            else
                AlignLeft(button, iconX: -w / 2 + 26, iconY: height / 2 - 27, iconSize: 34,
                    labelX: -w / 2 + 48, labelY: height / 2 - 27);
            button.Label("PopInfo", "Episode 5\n680 to go",
                Letters.Note with { LineHeight = 19 }, 0, isTall ? -38 : -16, w: w - 20, h: 40).UprightScale(0.9f);
            if (link.Name == Story.Name)
                button.Badge("New", BadgeOf.New, w / 2 - 26, height / 2 - (isTall ? 10 : 4)).BringForward(4);
            link.AddToLinkAndButton?.Invoke(place, place.FindChild(link.Name));
            m_partsShownDuringEvent.Add(place.Object);
        }
        // The ticket to the presents lies where the page links are, because it is shown only after the event, when
        // the links are hidden. So the height of the links is free again.
        m_nextTopY += height + Gap;
        var presents = m_column.Ticket("BtnPresent", "Presents", TicketLook.Positive, 0,
            TakeNextY(height: 64), w: Width).Says(Common.ToPresent);
        m_partsShownAfterEvent.Add(presents.Object);
        return this;
    }

    /// <summary>Adds a wide ticket that is there only after the end of the event.</summary>
    public EventColumn AddTicketAfterEvent<T>(string name, string text, Words word) where T : CommonButton, new()
    {
        var ticket = m_column.Ticket(name, text, TicketLook.Negative, 0, TakeNextY(height: 64), w: Width).Says(word)
            .Add<T>();
        m_partsShownAfterEvent.Add(ticket.Object);
        return this;
    }

    /// <summary>Adds the button that leads to another encore, once this one is cleared.</summary>
    public EventColumn AddClearedButton()
    {
        // The button lies where the ticket to the presents is, because only one of them is shown at a time.
        const float ticketHeight = 64;
        float presentsTicketY = m_nextTopY + ticketHeight / 2 + Gap;
        m_partsShownAfterClearedEncore.Add(m_column.Ticket("BtnEvSelect", "Choose Another", TicketLook.Positive,
            0, presentsTicketY, w: Width).Says(Common.EventChoice).Add<EventTopRevivalButtonEvSelect>().Object);
        return this;
    }

    /// <summary>Tells the column which of its parts are shown during the event, and which after its end.</summary>
    public void Finish() => Finish<EventTopCtrlOpenOrClose>();

    public void Finish<TParts>(Action<TParts, SceneObject[]>? setPartsAfterClearedEncore = null)
        where TParts : EventTopCtrlOpenOrClose, new()
    {
        foreach (var laterPart in m_partsShownAfterEvent.Concat(m_partsShownAfterClearedEncore)
            .Except(m_partsShownDuringEvent))
            laterPart.Active = false;
        m_column.Add<TParts>(parts =>
        {
            (parts.m_openObjList, parts.m_closeObjList) = ([.. m_partsShownDuringEvent], [.. m_partsShownAfterEvent]);
            setPartsAfterClearedEncore?.Invoke(parts, [.. m_partsShownAfterClearedEncore]);
        });
    }

    static void PlaceIconAndLabel(TemplateMaker button, float iconX, float iconY, float iconSize,
        float labelX, float labelY)
    {
        var icon = button.Object.FindChild("Icon")!;
        icon.Position = new(iconX, iconY, 0);
        var sprite = icon.Get<Sprite>()!;
        (sprite.Width, sprite.Height) = (iconSize, iconSize);
        button.Object.FindChild("Label")!.Position = new(labelX, labelY, 0);
    }

    /// <summary>Places the icon, and the name to the right of it.</summary>
    static void AlignLeft(TemplateMaker button, float iconX, float iconY, float iconSize, float labelX, float labelY)
    {
        PlaceIconAndLabel(button, iconX, iconY, iconSize, labelX, labelY);
        var label = button.Object.FindChild("Label")!.Get<Label>()!;
        (label.Align, label.Pivot) = (TextAlign.Left, Pivot.Left);
    }
}
