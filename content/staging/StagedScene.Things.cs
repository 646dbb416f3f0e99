using System.Text.RegularExpressions;

namespace Quorel.Content.Staging;

// What people hold, wear and walk round.
public sealed partial class StagedScene
{
    /// <param name="Source">The name of its drawing, or "middle 600,500": a piece of the place.</param>
    public sealed record Thing(string Source, double Size)
    {
        /// <summary>For a piece of the place, in which of its layers it is painted, and where.</summary>
        public (string Layer, int X, int Y)? Piece { get; init; }

        /// <summary>It lies before everybody, as water does.</summary>
        public bool IsInFront { get; init; }
    }

    /// <summary>What is painted higher than this stands upstairs, where there is such a row.</summary>
    const int Upstairs = 400;

    void ReadThing(string line)
    {
        var found = ThingLine().Match(line);
        if (!found.Success) { Fault($"\"{line}\" has no name, or no picture"); return; }
        var (name, source, place) = (found.Groups[1].Value, found.Groups[3].Value, found.Groups[4].Value);
        var thing = new Thing(source, found.Groups[5].Success ? Number(found.Groups[5].Value) : 1)
        {
            IsInFront = found.Groups[2].Success
        };
        if (PieceName().Match(source) is { Success: true } piece)
        {
            var (layer, x, y) = (piece.Groups[1].Value, int.Parse(piece.Groups[2].Value),
                int.Parse(piece.Groups[3].Value));
            if (!Regex.IsMatch(m_set, $@"[( ]{x} {y}\)")) Fault($"{Place} has no group at {x} {y}");
            thing = thing with { Piece = (layer, x, y) };
            string row = layer == "near" ? "" : y < Upstairs && m_rows.ContainsKey("u") ? "u" : "d";
            if (place == "") place = FormattableString.Invariant($"{Spot.MarkAt(x - PiecePictures.MiddleX):0.0}{row}");
        }
        else if (!m_company.Things.Contains(source)) Unknown("thing", source, m_company.Things);
        Things[name] = thing;
        if (place != "") m_where[name] = FindPlace(name, place);
    }

    [GeneratedRegex(@"^(\S+)\s+(front )?(.+?)(?:\s{2,}(\S+))?(?:\s+([\d.]+))?$")]
    private static partial Regex ThingLine();

    [GeneratedRegex(@"^(middle|near) (\d+),(\d+)$")]
    private static partial Regex PieceName();
}
