using System.Text.RegularExpressions;

namespace Quorel.Content.Staging;

// What people hold, wear and walk round.
public sealed partial class StagedScene
{
    /// <param name="DrawingName">The name of the thing's drawing, or "middle 600,500" for a piece of the place.</param>
    public sealed record Thing(string DrawingName, double Size)
    {
        /// <summary>The layer in which a piece of the place is painted, and where; null for other things.</summary>
        public (string Layer, int X, int Y)? SceneryPiece { get; init; }

        /// <summary>Whether the thing lies before all people, as water does.</summary>
        public bool IsInFront { get; init; }
    }

    /// <summary>A piece that is painted higher than this stands upstairs, in row "u", if there is one.</summary>
    const int UpstairsY = 400;

    void ReadThing(string line)
    {
        var match = ThingLinePattern().Match(line);
        if (!match.Success) { AddFault($"\"{line}\" has no name, or no picture"); return; }
        var cells = match.Groups;
        var (name, source, place) = (cells["name"].Value, cells["source"].Value, cells["place"].Value);
        double size = cells["size"].Success ? ParseNumber(cells["size"].Value) : 1;
        var thing = new Thing(source, size) { IsInFront = cells["front"].Success };
        if (PieceNamePattern().Match(source) is { Success: true } piece)
        {
            var (layer, x, y) =
                (piece.Groups[1].Value, int.Parse(piece.Groups[2].Value), int.Parse(piece.Groups[3].Value));
            if (!Regex.IsMatch(m_placeSvg, $@"[( ]{x} {y}\)")) AddFault($"{Place} has no group at {x} {y}");
            thing = thing with { SceneryPiece = (layer, x, y) };
            const string upstairsRow = "u", downstairsRow = "d";
            string row = y < UpstairsY && m_rows.ContainsKey(upstairsRow) ? upstairsRow : downstairsRow;
            if (layer == "near") row = FrontRow;
            double stageMark = Spot.StageMarkOfX(x - SceneryPiecePictures.MiddleX);
            if (place == "") place = FormattableString.Invariant($"{stageMark:0.0}{row}");
        }
        else if (!m_vocabulary.Things.Contains(source)) AddUnknownFault("thing", source, m_vocabulary.Things);
        Things[name] = thing;
        if (place != "") m_places[name] = FindPlace(name, place);
    }

    [GeneratedRegex(@"^(?<name>\S+)\s+(?<front>front )?(?<source>.+?)(?:\s{2,}(?<place>\S+))?(?:\s+(?<size>[\d.]+))?$")]
    private static partial Regex ThingLinePattern();

    [GeneratedRegex(@"^(middle|near) (\d+),(\d+)$")]
    private static partial Regex PieceNamePattern();
}
