using System.Text.Json.Nodes;
using Quorel.Content.Tool;

namespace Quorel.Content.World;

/// <summary>
/// Makes the data asset of what everybody says in lessons, and with which face, out of lesson-lines.tsv. A chorus
/// without a line of its own says that of the first chorus; people who never rehearse say their usual lines.
/// </summary>
public static class LessonJobs
{
    /// <summary>The number of lines for which the asset has room. Empty ones are never said.</summary>
    const int LineCount = 13;
    const int FirstChorus = 22, LastChorus = 25;

    public static IEnumerable<Job> All(string contentFolder)
    {
        string people = Path.Combine(contentFolder, "world", "actors.json"),
            lines = Path.Combine(contentFolder, "world", "lesson-lines.tsv");
        yield return new("DataAsset/Lesson/LessonMain.asset",
            [people, lines, .. WorldSource.SourceFiles(contentFolder)], Settings: "version 2",
            path => File.WriteAllText(path, CreateMessages(people, lines).ToJsonString()));
    }

    static JsonObject CreateMessages(string people, string lines)
    {
        var world = JsonNode.Parse(File.ReadAllText(people))!;
        var writtenLines = File.ReadLines(lines).Skip(1).Select(static line => line.Split('\t'))
            .ToDictionary(static row => (int.Parse(row[0]), row[2]), static row => (Face: row[3], Text: row[4]));
        return new()
        {
            ["argDataList"] = new JsonArray([.. new[] { "actors", "house" }.SelectMany(list => world[list]!.AsArray())
                .Select(person => CreateMessage(person!, writtenLines))]),
        };
    }

    static JsonNode CreateMessage(JsonNode person,
        Dictionary<(int PersonId, string Field), (string Face, string Text)> writtenLines)
    {
        int id = (int)person["id"]!;
        var message = new JsonObject
        {
            ["chrName"] = (string)person["first"]!, ["chrID"] = id,
            ["plate"] = ((string?)person["plate"] ?? "#B52B3D").TrimStart('#')
        };
        var faces = new JsonObject();
        foreach (string field in Enumerable.Range(1, LineCount).Select(static i => $"SlideInMessage{i:00}")
            .Prepend("LessonStartWord").Append("LessonEndWord"))
        {
            bool isLaterChorus = id is > FirstChorus and <= LastChorus;
            bool isWritten = writtenLines.TryGetValue((id, field), out var line)
                || isLaterChorus && writtenLines.TryGetValue((FirstChorus, field), out line);
            if (!isWritten) line = (Face: "calm", Text: UsualLine(field));
            message[field] = line.Text;
            faces[field] = line.Face;
        }
        message["faces"] = faces;
        return message;

        // A person has a single usual line or a list of them. The first one also begins and ends a lesson.
        string UsualLine(string field)
        {
            bool isDuringLesson = field.StartsWith("Slide");
            int lineIndex = isDuringLesson ? int.Parse(field[^2..]) - 1 : 0;
            return person["lines"]?[isDuringLesson ? "anytime" : "rare"] switch
            {
                null => "",
                JsonArray lines => (string?)lines.ElementAtOrDefault(lineIndex) ?? "",
                var singleLine => lineIndex == 0 ? (string)singleLine! : "",
            };
        }
    }
}
