using System.Text.Json.Nodes;
using Quorel.Content.Tool;

namespace Quorel.Content.World;

/// <summary>Makes the data asset of what everybody says in lessons out of the people's lines.</summary>
public static class LessonJobs
{
    /// <summary>The asset has room for so many; empty ones are never said.</summary>
    const int Words = 13;

    public static IEnumerable<Job> All(string content)
    {
        string file = Path.Combine(content, "world", "actors.json");
        yield return new("DataAsset/Lesson/LessonMain.asset", [file, .. WorldSource.Code(content)], "", path => File.WriteAllText(path, Messages(file).ToJsonString()));
    }

    static JsonObject Messages(string file)
    {
        var world = JsonNode.Parse(File.ReadAllText(file))!;
        var people = new[] { "actors", "house" }.SelectMany(list => world[list]!.AsArray()).ToDictionary(person => (int)person!["id"]!, person => person!);
        return new() { ["argDataList"] = new JsonArray([.. people.Values.Select(person => Message(person, LinesOf(person)))]) };

        JsonNode LinesOf(JsonNode person) => person["lines"]!["same_as"] is { } other ? people[(int)other]["lines"]! : person["lines"]!;
    }

    static JsonNode Message(JsonNode person, JsonNode lines)
    {
        // who never rehearses says what he always says
        string[] words = Said(lines, "lesson", "anytime");
        var message = new JsonObject
        {
            ["chrName"] = (string)person["first"]!, ["chrID"] = (int)person["id"]!, ["plate"] = ((string?)person["plate"] ?? "#B52B3D").TrimStart('#'),
            ["LessonStartWord"] = Said(lines, "lesson_start", "rare")[0], ["LessonEndWord"] = Said(lines, "lesson_end", "rare")[0],
        };
        for (int i = 0; i < Words; i++) message[$"SlideInMessage{i + 1:00}"] = words.ElementAtOrDefault(i) ?? "";
        return message;
    }

    static string[] Said(JsonNode lines, string when, string otherwise) =>
        (lines[when] ?? lines[otherwise]) is JsonArray several ? [.. several.Select(line => (string)line!)] : [(string)(lines[when] ?? lines[otherwise])!];
}
