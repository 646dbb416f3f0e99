using System.Text.Json;
using SkiaSharp;

namespace Quorel.Content.Pictures.People;

/// <summary>Draws a card: ground, light, things, one figure, and what the season adds when the card blooms.</summary>
public sealed class CardPicture
{
    public const int Width = 720, Height = 960;
    readonly PeopleParts m_peopleParts;
    readonly Traits m_card;
    readonly Dictionary<string, string> m_colours;
    readonly bool m_isInBloom;
    readonly int m_season;

    /// <param name="card">The card's actor, its rarity and whatever differs from the rules. Its "bloom" has the changes
    /// for the picture in bloom.</param>
    public CardPicture(PeopleParts peopleParts, Traits card, bool isInBloom)
    {
        (m_peopleParts, m_isInBloom, m_card) = (peopleParts, isInBloom,
            isInBloom ? card.With(card.Find("bloom")) : card);
        Actor = m_card["actor"].GetInt32();
        Rarity = m_card.Text("rarity");
        // A troupe's cards have the season of the same number. All other people have colours of their own.
        const int noTroupe = 5;
        int troupe = (int)peopleParts.People[Actor].Number("troupe", noTroupe);
        m_season = (int)m_card.Number("season", Math.Min(troupe, noTroupe));
        m_colours = CreatePalette();
    }

    public int Actor { get; }
    public string Rarity { get; }

    /// <summary>Where the figure stands and how large it is.</summary>
    (float X, float Y, float Size) FigurePlace =>
        m_card.Find("at") is { } place
            ? (X: place[0].GetSingle(), Y: place[1].GetSingle(), Size: place[2].GetSingle())
            : (X: 360, Y: 400, Size: 1.02f);

    /// <summary>
    /// The square around the head that becomes the card's icon, on which a belt begins below the chin. The card of a
    /// figure that isn't built like a person names its own square.
    /// </summary>
    public SKRect Icon
    {
        get
        {
            if (m_card.Find("icon") is { } ownIcon)
            {
                float ownLeft = ownIcon[0].GetSingle(), ownTop = ownIcon[1].GetSingle(),
                    ownWidth = ownIcon[2].GetSingle();
                return SKRect.Create(ownLeft, ownTop, ownWidth, ownWidth);
            }
            var (neckX, neckY, size) = FigurePlace;
            float width = 400 * size, heightAboveNeck = 312 * size;
            return SKRect.Create(neckX - width / 2, neckY - heightAboveNeck, width, width);
        }
    }

    /// <summary>The figure as it stands on the card: pose, costume, face and what it carries.</summary>
    public IPerson CreateFigure(string? singleColour, string? face = null)
    {
        var lookChanges = Traits.Of(m_card.Find("look_changes"));
        var glassPaint = JsonSerializer.SerializeToElement(new Dictionary<string, string>
        {
            ["glass"] = m_colours["glass"]
        });
        lookChanges = lookChanges.With("paint", Traits.Of(glassPaint).With(lookChanges.Find("paint")).ToJson());
        face ??= m_card.Find("face")?.GetString() ?? (m_isInBloom ? "laugh" : null);
        return IPerson.Create(m_peopleParts, Actor, face, lookChanges.ToJson(), singleColour);
    }

    public void Draw(SKCanvas canvas)
    {
        var partPainter = new PartPainter(m_peopleParts, m_colours);
        string usualBackgroundName = Rarity switch
        {
            "N" => $"n.{m_season}",
            "R" => "r",
            "SR" => "sr.street",
            _ => "ssr"
        };
        string backgroundName = m_card.Text("scene", usualBackgroundName);
        DrawOutlined(canvas,
            partPainter.DrawPart(backgroundName) + (Rarity == "R" ? partPainter.DrawPart($"chalk.{m_season}") : "")
                + (m_isInBloom ? partPainter.DrawPart(backgroundName.Split('.')[0] + ".glow") : "")
                + partPainter.DrawPart($"light.{Rarity}"));
        foreach (var thing in GetThings("behind")) Draw(canvas, partPainter, thing);
        string farFallingPetals = $"fall.{m_season}.back";
        if (m_isInBloom) DrawOutlined(canvas, partPainter.DrawPart(farFallingPetals));

        var rarityRules = m_peopleParts.Rules["rarities"].GetProperty(Rarity);
        var (x, y, size) = FigurePlace;
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size);
        CutOut.Draw(canvas, singleColour => CreateFigure(singleColour), pose: null,
            rarityRules.GetProperty("rim").GetSingle(),
            m_isInBloom ? rarityRules.GetProperty("bloom").GetString()! : CutOut.CreamColour);
        canvas.Restore();

        foreach (var thing in GetThings("front")) Draw(canvas, partPainter, thing);
        string audienceRow = Rarity == "SSR" ? partPainter.DrawPart("row") : "",
            fallingPetals = m_isInBloom ? partPainter.DrawPart($"fall.{m_season}") : "";
        DrawOutlined(canvas, audienceRow + fallingPetals);
    }

    /// <summary>Draws a prop alone, in the quiet colours of spring or all in one colour.</summary>
    public static string GetPropSvg(PeopleParts peopleParts, string name, string? singleColour)
    {
        const int anyActor = 1, springSeason = 1;
        var springCard = Traits.Of(
            JsonSerializer.SerializeToElement(new { actor = anyActor, rarity = "N", season = springSeason }));
        var colours = new CardPicture(peopleParts, springCard, isInBloom: false).m_colours;
        return new PartPainter(peopleParts, colours, singleColour).DrawPart("prop." + name);
    }

    IEnumerable<JsonElement> GetThings(string name) => m_card.Find(name)?.EnumerateArray() ?? default;

    static void DrawOutlined(SKCanvas canvas, string body)
    {
        if (body != "") Drawing.Draw(canvas, SvgText.WrapInStrokeGroup(body));
    }

    /// <summary>
    /// Draws a thing from the card's lists: a prop by its name or a small person by number, followed by x, y, size and
    /// turn.
    /// </summary>
    void Draw(SKCanvas canvas, PartPainter partPainter, JsonElement thing)
    {
        float GetNumber(int index, float defaultValue) =>
            thing.GetArrayLength() > index ? thing[index].GetSingle() : defaultValue;
        canvas.Save();
        float x = GetNumber(index: 1, defaultValue: 0), y = GetNumber(index: 2, defaultValue: 0);
        float size = GetNumber(index: 3, defaultValue: 1), turnDegrees = GetNumber(index: 4, defaultValue: 0);
        canvas.Translate(x, y);
        canvas.Scale(size);
        canvas.RotateDegrees(turnDegrees);
        var propOrPerson = thing[0];
        if (propOrPerson.ValueKind == JsonValueKind.Number)
        {
            string? face = m_isInBloom ? "laugh" : null;
            CutOut.Draw(canvas, singleColour =>
                IPerson.Create(m_peopleParts, propOrPerson.GetInt32(),
                    face, lookChanges: null, singleColour), Traits.Of(null));
        }
        else
        {
            string prop = "prop." + propOrPerson.GetString();
            DrawOutlined(canvas, (m_isInBloom ? partPainter.DrawPart(prop + ".glow") : "")
                + partPainter.DrawPart(prop, transform: "", shadow: 5));
        }
        canvas.Restore();
    }

    /// <summary>
    /// The colours of the card: the quiet ones of its season, or the full ones in bloom. An SSR happens at night.
    /// </summary>
    Dictionary<string, string> CreatePalette()
    {
        var rules = m_peopleParts.Rules;
        bool isNight = Rarity == "SSR";
        var nightColour = rules.Text("night");
        string colourSet = m_isInBloom || isNight ? "bloom" : "plain";
        var colours = rules["seasons"].GetProperty(m_season.ToString()).GetProperty(colourSet).EnumerateObject()
            .ToDictionary(colour => colour.Name, colour => colour.Value.GetString()!);
        if (isNight)
        {
            var dayColour = colours["sky"];
            foreach (var name in new[] { "far", "mid", "near", "water", "floor", "accent" })
                colours[name] = Colours.Mix(colours[name], nightColour, m_isInBloom ? .2 : .45);
            // Of the three colours of a night sky, the second and third keep more and more of the day's.
            colours["sky"] = Colours.Mix(colours["near"], nightColour, .4);
            colours["sky2"] = Colours.Mix(colours["near"], dayColour, m_isInBloom ? .35 : .2);
            colours["sky3"] = Colours.Mix(colours["near"], dayColour, m_isInBloom ? .75 : .45);
            colours["disc"] = Colours.Mix(colours["disc"], dayColour, .15); // the moon
        }
        colours["glass"] = m_isInBloom ? "#FFD978" : Colours.Mix(colours["near"], "#FFD978", isNight ? .35 : .12);
        colours["audience"] = nightColour;

        var paint = rules["paint"].EnumerateObject()
            .ToDictionary(colour => colour.Name, colour => colour.Value.GetString()!);
        paint["beam"] = m_isInBloom ? "#FFE7A3" : CutOut.CreamColour;
        paint["chalk"] = "#FFFBF2";
        foreach (var cloth in rules["cloth"].EnumerateObject().Where(cloth => !colours.ContainsKey(cloth.Name)))
            paint.AddWithShades(cloth.Name, cloth.Value.GetString()!);
        foreach (var (name, colour) in colours) paint.AddWithShades(name, colour);
        return paint;
    }
}
