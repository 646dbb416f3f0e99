namespace Quorel.Features.Scout.Staging;

/// <summary>The colours of lamps, by the rarity that they promise.</summary>
public enum GuestLight { Dark, Sand, Green, Violet, Star }

/// <summary>
/// The colours that a lamp shows: when it is lit, at the door, and perhaps in a short flash when it is lit.
/// </summary>
/// <remarks>A lamp may promise too little at any time, but too much only in its flash. A star never lies.</remarks>
public readonly record struct LampColours(GuestLight LitColour, GuestLight DoorColour,
    GuestLight FlashColour = GuestLight.Dark)
{
    /// <summary>
    /// The ways in which a lamp hints at a card of each rarity, with the chance of each way in percent.
    /// </summary>
    static readonly Dictionary<Sys.Rarity, (int Percent, LampColours Colours)[]> s_colourChances = new()
    {
        [Sys.Rarity.N] =
        [
            (Percent: 92, new(LitColour: GuestLight.Sand, DoorColour: GuestLight.Sand)),
            (Percent: 4, new(LitColour: GuestLight.Sand, DoorColour: GuestLight.Sand, FlashColour: GuestLight.Green)),
            (Percent: 4, new(LitColour: GuestLight.Dark, DoorColour: GuestLight.Dark)),
        ],
        [Sys.Rarity.R] =
        [
            (Percent: 84, new(LitColour: GuestLight.Green, DoorColour: GuestLight.Green)),
            (Percent: 12, new(LitColour: GuestLight.Sand, DoorColour: GuestLight.Green)),
            (Percent: 4,
                new(LitColour: GuestLight.Green, DoorColour: GuestLight.Green, FlashColour: GuestLight.Violet)),
        ],
        [Sys.Rarity.SR] =
        [
            (Percent: 72, new(LitColour: GuestLight.Violet, DoorColour: GuestLight.Violet)),
            (Percent: 28, new(LitColour: GuestLight.Green, DoorColour: GuestLight.Violet)),
        ],
        [Sys.Rarity.SSR] =
        [
            (Percent: 40, new(LitColour: GuestLight.Violet, DoorColour: GuestLight.Star)),
            (Percent: 20, new(LitColour: GuestLight.Star, DoorColour: GuestLight.Star)),
            (Percent: 20, new(LitColour: GuestLight.Violet, DoorColour: GuestLight.Violet)),
            (Percent: 20, new(LitColour: GuestLight.Dark, DoorColour: GuestLight.Dark)),
        ],
    };

    public static GuestLight TrueLightOf(Sys.Rarity rarity) =>
        (GuestLight)ScoutResultCardClass.ClampRarity((int)rarity);

    public static LampColours Choose(Sys.Rarity rarity, Random random)
    {
        int randomPercent = random.Next(100);
        int percentSoFar = 0;
        foreach (var (percent, colours) in s_colourChances[ScoutResultCardClass.ClampRarity((int)rarity)])
        {
            percentSoFar += percent;
            if (randomPercent < percentSoFar) return colours;
        }
        return default; // never happens, because the chances add up to 100 percent
    }
}
