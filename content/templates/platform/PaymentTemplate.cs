using Quorel.Engine.Widgets;
using Quorel.Platform;
using Quorel.Ui.Widgets;

namespace Quorel.Content.Templates.Platform;

/// <summary>The window that asks before a purchase takes any money.</summary>
public sealed class PaymentTemplate : ITemplates
{
    public void Write(TemplateBook templates) => templates.Add("Prefab/UI/Payment/Payment", WritePayment);

    static void WritePayment(TemplateMaker t)
    {
        // The shop blocks all touches while a purchase runs, but not those on this window.
        t.Add<PaymentWindow>().Add<Panel>(panel => panel.Depth = 200).Animate(Moves.Fade, firstState: "Off");
        t.Sprite("Shade", "White", w: 4000, h: 4000, tint: Paint.Night with { A = 180 }).AddTouchArea(w: 4000, h: 4000);
        // No price of the shop lies under the buttons of this window, so that a second tap on a price pays nothing.
        var window = t.GrowUpright(1.7f, y: -120).Window("Window", WindowSize.Small, "The Till", y: -50)
            .Set<Panel>(window => window.Depth = 201);
        window.Label("Subject", "60 pearls", Letters.Question, 0, 52, w: 480, h: 40);
        window.Label("Price", "9.99",
            Letters.Title.WithColour(Paint.Ink) with { Effect = TextEffect.None }, 0, 6, w: 480);
        window.Label("Note", "This is play money. Nothing leaves your pocket.",
            Letters.Secondary, 0, -38, w: 500, h: 30);
        window.Ticket("Cancel", "Not now", TicketLook.Negative, -110, -96, isSmall: true)
            .SetSound(CommonButton.Type.Negative);
        window.Ticket("Pay", "Pay", TicketLook.Positive, 110, -96, isSmall: true);
    }
}
