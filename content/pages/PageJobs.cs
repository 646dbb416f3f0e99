/*
 * Lists the jobs that write the game's web pages: one for each HTML file in "pages", and one for
 * each row of the draw table, whose body OddsPage builds. Both kinds end in Write, which resolves
 * the screen links and puts the body into the shared template. World and texts are loaded at most
 * once, by the first job that needs them.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Quorel.Content.Tool;
using Quorel.Content.World;
using Quorel.Core;

namespace Quorel.Content.Pages;

/// <summary>
/// The game's own web pages: news, help, terms. A link to "screen:Scout_Top" opens that screen. What stands between
/// <c>&lt;!--102 open--&gt;</c> and
/// <c>&lt;!--end--&gt;</c> is only there while event 102 runs; the server's <c>CalendarPages</c> knows more such times.
/// </summary>
public static partial class PageJobs
{
    /// <summary>
    /// The body is put in with Replace, not string.Format, which would stumble over the braces of
    /// the styles.
    /// </summary>
    const string PageTemplate = """
        <!doctype html>
        <html lang="en"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width">
        <title>Quorel</title>
        <style>
        body{font:20px/1.45 "M PLUS 1",sans-serif;color:#2D2145;background:#FFF3DC;
          max-width:44em;margin:auto;padding:1em}
        h1,h2{color:#B52B3D}h1{border-bottom:3px solid}a{color:#8E1F32}small{color:#6F5B78}
        .button{display:table;margin:1em auto;padding:.6em 2em;background:#FFC94D;color:#2D2145;
          text-decoration:none;font-weight:800}
        </style>
        </head><body>
        {0}</body></html>
        """;

    /// <summary>The place of the candidates' names on the page of a vote. The server puts the names in order.</summary>
    const string CandidatesMark = "<!--candidates-->\n";

    public static IEnumerable<Job> All(string contentFolder)
    {
        // Lazy, so that listing the jobs does not load the world.
        var world = new Lazy<WorldSource>(() => new(contentFolder));
        var texts = new Lazy<WorldTexts>(() => new(contentFolder));
        string[] inputs =
            [.. WorldSource.FindFiles(contentFolder),
                .. Directory.GetFiles(Path.Combine(contentFolder, "world", "texts"))];
        foreach (var file in Directory.GetFiles(Path.Combine(contentFolder, "pages"), "*.html").Order())
        {
            string body = File.ReadAllText(file);
            // Only a page with the candidates' mark depends on the world's files; the others
            // depend on their own file alone. The mark includes its line feed, so it must end its
            // line.
            yield return !body.Contains(CandidatesMark)
                ? new($"page/{Path.GetFileName(file)}", [file], Settings: "version 1", path => Write(path, body))
                : new($"page/{Path.GetFileName(file)}", [file, .. inputs], Settings: "version 1",
                    path => Write(path, body.Replace(CandidatesMark, ListCandidates())));
        }
        // Only the ids are needed here, so the table is read directly, without its heading row.
        // Each further line must begin with a whole number, or listing stops with an exception.
        foreach (string row in File.ReadLines(Path.Combine(contentFolder, "world", "tables", "m_scout.tsv")).Skip(1))
        {
            int scout = int.Parse(row.Split('\t')[0], CultureInfo.InvariantCulture);
            yield return new($"page/scout-{scout}.html", inputs, Settings: "version 3",
                path => Write(path, OddsPage.Of(world.Value, texts.Value, scout)));
        }

        // Items follow the table's order and carry the character's id. A candidate without a
        // character row makes the job fail.
        string ListCandidates() => string.Concat(world.Value.Master.m_event_cheer_place!.Select(candidate =>
        {
            var chara = world.Value.Master.m_chara!.First(row => row.chara_id == candidate.chara_id);
            string firstName = texts.Value.Find("D_FirstName", chara.chara_first_name_id)!,
                lastName = texts.Value.Find("D_LastName", chara.chara_last_name_id)!;
            return $"<li id=\"{candidate.chara_id}\">{firstName} {lastName}</li>\n";
        }));
    }

    /// <summary>
    /// Links are replaced in the body before it enters the template. "screen:Scout_Top" looks up
    /// the constant ScreenId_Scout_Top in AppScreen; an unknown name throws before the file is
    /// written, so a mistyped link cannot reach a page.
    /// </summary>
    static void Write(string path, string body) =>
        File.WriteAllText(path, PageTemplate.Replace("{0}", ScreenLinkPattern().Replace(body, link =>
        {
            var id = typeof(AppScreen).GetField("ScreenId_" + link.Groups["name"].Value)?.GetRawConstantValue()
                ?? throw new InvalidDataException($"{link.Value}: there is no such screen");
            return string.Create(CultureInfo.InvariantCulture, $"quorel://change-scene?screen_id={id}");
        })));

    /// <summary>
    /// A name ends at the first character that is neither a letter nor an underscore, so a digit is
    /// not part of it.
    /// </summary>
    [GeneratedRegex("screen:(?<name>[A-Za-z_]+)")]
    private static partial Regex ScreenLinkPattern();
}
