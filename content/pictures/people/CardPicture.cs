using System.Text.Json;
using SkiaSharp;

namespace Quorel.Content.Pictures.People;

/// <summary>Draws a card: ground, light, things, one figure, and what the season adds when the card blooms.</summary>
public sealed class CardPicture
{
    public const int Width = 720, Height = 960;
    readonly PartBox m_box;
    readonly Traits m_card;
    readonly Dictionary<string, string> m_colours;
    readonly bool m_bloom;
    readonly int m_season;

    /// <param name="card">The card's actor, its rarity and whatever differs from the rules. Its "bloom" has the changes
    /// for the picture in bloom.</param>
    public CardPicture(PartBox box, Traits card, bool bloom)
    {
        (m_box, m_bloom, m_card) = (box, bloom, bloom ? card.With(card.Find("bloom")) : card);
        Actor = m_card["actor"].GetInt32();
        Rarity = m_card.Text("rarity");
        int troupe = (int)box.People[Actor].Number("troupe", 5);
        m_season = (int)m_card.Number("season", troupe < 5 ? troupe : 5);
        m_colours = Palette();
    }

    public int Actor { get; }
    public string Rarity { get; }

    /// <summary>Where the figure stands and how large it is.</summary>
    (float X, float Y, float Size) At =>
        m_card.Find("at") is { } at ? (at[0].GetSingle(), at[1].GetSingle(), at[2].GetSingle()) : (360, 400, 1.02f);

    /// <summary>
    /// The square around the head that becomes the card's icon, on which a belt begins below the chin. The card of a
    /// figure that isn't built like a person names its own square.
    /// </summary>
    public SKRect Icon
    {
        get
        {
            if (m_card.Find("icon") is { } own)
                return SKRect.Create(own[0].GetSingle(), own[1].GetSingle(), own[2].GetSingle(), own[2].GetSingle());
            var (x, y, size) = At;
            return SKRect.Create(x - 200 * size, y - 312 * size, 400 * size, 400 * size);
        }
    }

    /// <summary>The figure as it stands on the card: pose, costume, face and what it carries.</summary>
    public IPerson Figure(string? only, string? face = null)
    {
        var change = Traits.Of(m_card.Find("change"));
        var glass = JsonSerializer.SerializeToElement(new Dictionary<string, string>
        {
            ["glass"] = m_colours["glass"]
        });
        change = change.With("paint", Traits.Of(glass).With(change.Find("paint")).ToJson());
        return IPerson.Of(m_box, Actor, face ?? m_card.Find("face")?.GetString() ?? (m_bloom ? "laugh" : null),
            change.ToJson(), only);
    }

    public void Draw(SKCanvas canvas)
    {
        var paper = new Paper(m_box, m_colours);
        var ground = m_card.Text("scene",
            Rarity switch { "N" => $"n.{m_season}", "R" => "r", "SR" => "sr.street", _ => "ssr" });
        Flat(canvas,
            paper.Part(ground) + (Rarity == "R" ? paper.Part($"chalk.{m_season}") : "")
                + (m_bloom ? paper.Part(ground.Split('.')[0] + ".glow") : "") + paper.Part($"light.{Rarity}"));
        foreach (var thing in Things("behind")) Draw(canvas, paper, thing);
        if (m_bloom) Flat(canvas, paper.Part($"fall.{m_season}.back"));

        var rim = m_box.Rules["rarities"].GetProperty(Rarity);
        var (x, y, size) = At;
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size);
        CutOut.Draw(canvas, only => Figure(only), null, rim.GetProperty("rim").GetSingle(),
            m_bloom ? rim.GetProperty("bloom").GetString()! : CutOut.Cream);
        canvas.Restore();

        foreach (var thing in Things("front")) Draw(canvas, paper, thing);
        Flat(canvas, (Rarity == "SSR" ? paper.Part("row") : "") + (m_bloom ? paper.Part($"fall.{m_season}") : ""));
    }

    /// <summary>Draws a prop alone, in the quiet colours of spring or all in one colour.</summary>
    public static string Thing(PartBox box, string name, string? only)
    {
        var card = Traits.Of(JsonSerializer.SerializeToElement(new { actor = 1, rarity = "N", season = 1 }));
        return new Paper(box, new CardPicture(box, card, false).m_colours, only).Part("prop." + name);
    }

    IEnumerable<JsonElement> Things(string name) => m_card.Find(name)?.EnumerateArray() ?? default;

    static void Flat(SKCanvas canvas, string body)
    {
        if (body != "") Drawing.Draw(canvas, SvgText.Strokes(body));
    }

    /// <summary>
    /// Draws a thing from the card's lists: a prop by its name or a small person by number, followed by x, y, size and
    /// turn.
    /// </summary>
    void Draw(SKCanvas canvas, Paper paper, JsonElement thing)
    {
        float At(int index, float otherwise) => thing.GetArrayLength() > index ? thing[index].GetSingle() : otherwise;
        canvas.Save();
        canvas.Translate(At(1, 0), At(2, 0));
        canvas.Scale(At(3, 1));
        canvas.RotateDegrees(At(4, 0));
        if (thing[0].ValueKind == JsonValueKind.Number)
            CutOut.Draw(canvas, only => IPerson.Of(m_box, thing[0].GetInt32(), m_bloom ? "laugh" : null, null, only),
                Traits.Of(null));
        else
            Flat(canvas,
                (m_bloom ? paper.Part($"prop.{thing[0].GetString()}.glow") : "")
                    + paper.Part($"prop.{thing[0].GetString()}", "", 5));
        canvas.Restore();
    }

    /// <summary>
    /// The colours of the card: the quiet ones of its season, or the full ones in bloom. An SSR happens at night.
    /// </summary>
    Dictionary<string, string> Palette()
    {
        var rules = m_box.Rules;
        bool night = Rarity == "SSR";
        var dark = rules.Text("night");
        var colours = rules["seasons"].GetProperty(m_season.ToString())
            .GetProperty(m_bloom || night ? "bloom" : "plain").EnumerateObject()
            .ToDictionary(one => one.Name, one => one.Value.GetString()!);
        if (night)
        {
            var day = colours["sky"];
            foreach (var name in new[] { "far", "mid", "near", "water", "floor", "accent" }) colours[name] =
                Colours.Mix(colours[name], dark, m_bloom ? .2 : .45);
            colours["sky"] = Colours.Mix(colours["near"], dark, .4);
            colours["sky2"] = Colours.Mix(colours["near"], day, m_bloom ? .35 : .2);
            colours["sky3"] = Colours.Mix(colours["near"], day, m_bloom ? .75 : .45);
            colours["disc"] = Colours.Mix(colours["disc"], day, .15);
        }
        colours["glass"] = m_bloom ? "#FFD978" : Colours.Mix(colours["near"], "#FFD978", night ? .35 : .12);
        colours["audience"] = dark;

        var paint = rules["paint"].EnumerateObject().ToDictionary(one => one.Name, one => one.Value.GetString()!);
        paint["beam"] = m_bloom ? "#FFE7A3" : CutOut.Cream;
        paint["chalk"] = "#FFFBF2";
        foreach (var cloth in rules["cloth"].EnumerateObject().Where(cloth => !colours.ContainsKey(cloth.Name)))
            paint.AddFamily(cloth.Name, cloth.Value.GetString()!);
        foreach (var (name, colour) in colours) paint.AddFamily(name, colour);
        return paint;
    }
}
