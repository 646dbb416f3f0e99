namespace Quorel.Tests;

/// <summary>The names of the footer's buttons, by the pages to which they lead.</summary>
static class FooterButtons
{
    public const string Home = "Button1", Stories = "Button2", Company = "Button3", Departures = "Button4",
        Shifts = "Button5", Arrivals = "Button6";
}
