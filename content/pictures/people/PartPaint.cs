/*
 * Builds the table from which the tokens in a person's drawn parts get their colours. CreatePaint
 * begins with the fixed colours of the rules, adds those of the person's look with their shades,
 * then the patterns, and lets AddSkin mix the tones of skin, hair and brows. The figure's own
 * paint comes last and wins. The order matters, since later steps read or replace entries of
 * earlier ones.
 */
namespace Quorel.Content.Pictures.People;

/// <summary>The colour of every token that a person's parts may ask for.</summary>
public static class PartPaint
{
    /// <summary>
    /// These are both the values of a garment's "pattern" and the endings of tokens such as
    /// "outer.hoops".
    /// </summary>
    static readonly string[] Patterns = ["stripes", "hoops", "band"];

    public static Dictionary<string, string> CreatePaint(Traits rules, Traits look, Traits figureRules)
    {
        var outerClothes = Traits.Of(look["outer"]);
        var underClothes = Traits.Of(look["under"]);
        var carriedItem = Traits.Of(look["item"]);
        // Having a form is enough, whatever its value.
        bool isNonHuman = look.Has("form");
        // Under a sleeveless garment, the arms show the clothes beneath.
        var sleeve = rules.List("sleeveless").Contains(outerClothes.Text("kind")) ? underClothes : outerClothes;
        bool showsShirtCuffs = rules.List("open").Contains(outerClothes.Text("kind"))
            && underClothes.Text("kind") == "shirt";
        // An open garment over a shirt has the shirt's cuffs; otherwise cuffs match the sleeves.
        var cuff = showsShirtCuffs ? underClothes : sleeve;
        string skin = look.Text("skin");
        // With a shirt or jumper on the outside, the pocket takes the colour of the legs.
        bool isPocketInTrousers = outerClothes.Text("kind") is "shirt" or "jumper";
        string pocketColour = isPocketInTrousers ? look.Text("legs") : outerClothes.Text("color");

        // A new dictionary for each call, so changes for one person don't reach the shared rules.
        var colours = rules["paint"].EnumerateObject()
            .ToDictionary(namedColour => namedColour.Name, namedColour => namedColour.Value.GetString()!);
        colours["eyes"] = Colours.Mix(look.Text("eyes"), "#FFFFFF", .12);
        colours["lash"] = isNonHuman ? "#B9A8DC" : Colours.Mix("#2D2145", skin, .08);
        foreach (var cloth in rules["cloth"].EnumerateObject())
            colours.AddWithShades(cloth.Name, cloth.Value.GetString()!);
        colours.AddWithShades("skin", skin, isSkin: !isNonHuman);
        foreach (var (name, colour) in new[] { ("hair", look.Text("hair_color")), ("outer", outerClothes.Text("color")),
            ("under", underClothes.Text("color")), ("sleeve", sleeve.Text("color")), ("cuff", cuff.Text("color")),
            ("pocket", pocketColour), ("legs", look.Text("legs")), ("trim", look.Text("trim")),
            ("item", carriedItem.Text("color")) })
            colours.AddWithShades(name, colour);

        // Every pattern is drawn on every piece of clothing, and has a colour only on those that really have that
        // pattern.
        foreach (var (name, clothes) in new[] { ("outer", outerClothes), ("under", underClothes), ("sleeve", sleeve) })
            foreach (var pattern in Patterns)
            {
                // White stripes would be lost on nearly white cloth, so at a brightness of .9 or
                // more they take the trim colour, as hoops and bands do.
                bool hasWhiteStripes = pattern == "stripes" && Colours.GetBrightness(clothes.Text("color")) < .9;
                string patternColour = hasWhiteStripes ? colours["white"] : colours["trim"];
                // The entry is needed even without the pattern, because a token that isn't in the
                // table throws when a part is coloured.
                colours[$"{name}.{pattern}"] = clothes.Text("pattern") == pattern ? patternColour : "none";
            }

        AddSkin(colours, skin, figureRules);
        // Replaces single entries without mixing again: a new "skin" here leaves "blush" as it
        // was.
        foreach (var namedColour in figureRules.Find("paint")?.EnumerateObject() ?? default)
            colours[namedColour.Name] = namedColour.Value.GetString()!;
        return colours;
    }

    /// <summary>
    /// Needs "hair", "hair.shade", "skin.shade" and "skin.edge" in the table already.
    /// </summary>
    static void AddSkin(Dictionary<string, string> colours, string skin, Traits figureRules)
    {
        double brightness = Colours.GetBrightness(skin);
        string red = brightness < .5 ? "#D8432F" : "#F0655A", hairColour = colours["hair"];
        colours["skin.soft"] = Colours.Mix(skin, colours["skin.shade"], .5);
        colours["skin.pale"] = Colours.Mix(skin, "#FFF3DC", .34);
        colours["skin.dark"] = Colours.Multiply(skin, .72, .68, .76);
        colours["muzzle"] = Colours.Mix(skin, "#FFF3DC", .5);
        colours["muzzle.edge"] = colours["skin.edge"];
        colours["hair.soft"] = Colours.Mix(skin, hairColour, .7);
        colours["blush"] = Colours.Mix(skin, red, .36);
        colours["blush.deep"] = Colours.Mix(skin, red, .54);
        // Lips change at a lower brightness than the blush: skin of .4 gets the deeper red above,
        // but the lip mix for lighter skin.
        colours["lip"] = brightness < .36 ? Colours.Mix(skin, "#E0566A", .6) : Colours.Mix(skin, "#7E1F3C", .66);
        bool isHairBright = Colours.GetBrightness(hairColour) > .35;
        string usualBrow = isHairBright ? Colours.Multiply(hairColour, .66, .56, .5) : colours["hair.shade"];
        // A "brow" in the figure's rules replaces the usual one, and a "brow" in its paint still
        // overrides both afterwards.
        colours["brow"] = figureRules.Text("brow", usualBrow);
    }
}
