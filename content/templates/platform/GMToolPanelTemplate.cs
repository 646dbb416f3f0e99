using Quorel.Engine.Widgets;
using Quorel.Platform;

namespace Quorel.Content.Templates.Platform;

/// <summary>
/// A panel for developers: the times for which the server is asked for its data, and how far the calls have got.
/// </summary>
public sealed class GMToolPanelTemplate : ITemplates
{
    // "GM" are game masters: developers, who ask the server for its data at given times.
    public void Write(TemplateBook templates) => templates.Add("System/GMToolPanel", WriteGMToolPanel);

    static void WriteGMToolPanel(TemplateMaker t)
    {
        t.Add<GMToolPanel>();
        var board = t.Board("Board", w: 760, h: 440);
        board.Label("Title", "Server data at a time",
            Letters.Title.WithColour(Paint.Ink) with { Effect = TextEffect.None }, 0, 180);
        board.Input("MakeInfoBasicTime", "2020-01-31 12:00:00", w: 420, maxLength: 19, x: -120, y: 110);
        board.Ticket("EventGenOkListener", "Fetch", TicketLook.Positive, 230, 110, isSmall: true);
        board.Label("WarningTips", "", Letters.Secondary, 0, -10, w: 680, h: 150);
        board.Ticket("EventListGenOkListener", "Fetch List", TicketLook.Middle, -110, -160, isSmall: true);
        board.Ticket("EventCloseListener", "Close", TicketLook.Negative, 110, -160, isSmall: true);
    }
}
