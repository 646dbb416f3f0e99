namespace Quorel.Features.Scout.Staging;

/// <summary>The colours of lamps, by the rarity that they promise.</summary>
public enum GuestLight { Dark, Sand, Green, Violet, Star }

/// <summary>
/// The colours that a lamp shows: when it is lit, at the door, and perhaps in a short flash when it is lit.
/// </summary>
/// <remarks>A lamp may promise too little at any time, but too much only in its flash. A star never lies.</remarks>
public readonly record struct LampMood(GuestLight LitColour, GuestLight DoorColour,
    GuestLight FlashColour = GuestLight.Dark)
{
    /// <summary>
    /// The ways in which a lamp hints at a card of each rarity, with the chance of each way in percent.
    /// </summary>
    static readonly Dictionary<Sys.Rarity, (int Percent, LampMood Mood)[]> s_colourChances = new()
    {
        [Sys.Rarity.N] = [(92, new(GuestLight.Sand, GuestLight.Sand)),
            (4, new(GuestLight.Sand, GuestLight.Sand, GuestLight.Green)), (4, new(GuestLight.Dark, GuestLight.Dark))],
        [Sys.Rarity.R] = [(84, new(GuestLight.Green, GuestLight.Green)), (12, new(GuestLight.Sand, GuestLight.Green)),
            (4, new(GuestLight.Green, GuestLight.Green, GuestLight.Violet))],
        [Sys.Rarity.SR] =
            [(72, new(GuestLight.Violet, GuestLight.Violet)), (28, new(GuestLight.Green, GuestLight.Violet))],
        [Sys.Rarity.SSR] =
        [
            (40, new(GuestLight.Violet, GuestLight.Star)), (20, new(GuestLight.Star, GuestLight.Star)),
            (20, new(GuestLight.Violet, GuestLight.Violet)),
            (20, new(GuestLight.Dark, GuestLight.Dark)),
        ],
    };

    public static GuestLight TrueLightOf(Sys.Rarity rarity) => (GuestLight)Math.Clamp((int)rarity, 1, 4);

    public static LampMood Choose(Sys.Rarity rarity, Random random)
    {
        int randomPercent = random.Next(100);
        int percentSoFar = 0;
        foreach (var (percent, mood) in s_colourChances[(Sys.Rarity)Math.Clamp((int)rarity, 1, 4)])
        {
            percentSoFar += percent;
            if (randomPercent < percentSoFar) return mood;
        }
        return default; // never happens, because the chances add up to 100 percent
    }
}
