using System.Globalization;
using System.Net;
using System.Text;
using System.Text.RegularExpressions;
using Quorel.Content.Tool;
using Quorel.Content.World;
using Quorel.Core;

namespace Quorel.Content.Pages;

/// <summary>The game's own web pages: news, help, terms. A link to "screen:Scout_Top" opens that screen.</summary>
public static partial class PageJobs
{
    const string Frame = """
        <!doctype html>
        <html lang="en"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>Quorel</title>
        <style>body{font:20px/1.45 "M PLUS Rounded 1c",sans-serif;color:#2D2145;background:#FFF3DC;max-width:44em;margin:auto;padding:1em}h1,h2{color:#B52B3D}h1{border-bottom:3px solid}a{color:#8E1F32}.button{display:table;margin:1em auto;padding:.6em 2em;background:#FFC94D;color:#2D2145;text-decoration:none;font-weight:800}small{color:#6F5B78}</style>
        </head><body>
        {0}</body></html>
        """;

    public static IEnumerable<Job> All(string content)
    {
        foreach (var file in Directory.GetFiles(Path.Combine(content, "pages"), "*.html").Order())
            yield return new($"page/{Path.GetFileName(file)}", [file], "1", path => Write(path, File.ReadAllText(file)));
        yield return new("page/scout.html", [.. WorldSource.Files(content), .. Directory.GetFiles(Path.Combine(content, "world", "texts"))], "1",
            path => Write(path, Odds(content)));
    }

    static void Write(string path, string body) => File.WriteAllText(path, Frame.Replace("{0}", Screen().Replace(body, link =>
    {
        var id = typeof(AppScreen).GetField("ScreenId_" + link.Groups["name"].Value)?.GetRawConstantValue()
            ?? throw new InvalidDataException($"{link.Value}: there is no such screen");
        return string.Create(CultureInfo.InvariantCulture, $"quorel://change-scene?screen_id={id}");
    })));

    /// <summary>What may come with which draw, from the same table that the server draws by.</summary>
    static string Odds(string content)
    {
        var (world, texts, page) = (new WorldSource(content), new WorldTexts(content), new StringBuilder("<h1>What May Come</h1>\n"));
        var cards = world.Master.m_card!.ToDictionary(card => card.card_id);
        string[] rarities = ["", "N", "R", "SR", "SSR"];
        foreach (var scout in world.Master.m_scout!)
        {
            page.Append(CultureInfo.InvariantCulture, $"<h2>{WebUtility.HtmlEncode(texts.Find("D_Scout", (int)scout.scout_name_id))}</h2>\n<ul>\n");
            foreach (var row in world.Data.s_scout!.Where(row => row.scout_id == scout.scout_id && row is { what: "draw", rarity: not null }))
            {
                var names = row.cards!.Where(cards.ContainsKey).Select(card => texts.Find("D_CardName", (int)cards[card].card_name_id)).Distinct();
                page.Append(CultureInfo.InvariantCulture, $"<li><b>{rarities[row.rarity!.Value]} {row.percent} %</b> {WebUtility.HtmlEncode(string.Join(" · ", names))}</li>\n");
            }
            page.Append("</ul>\n");
        }
        return page.ToString();
    }

    [GeneratedRegex("screen:(?<name>[A-Za-z_]+)")]
    private static partial Regex Screen();
}
