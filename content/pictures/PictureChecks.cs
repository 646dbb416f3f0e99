using Quorel.Content.Pictures.People;
using Quorel.Content.Tool;

namespace Quorel.Content.Pictures;

public static class PictureChecks
{
    public static IEnumerable<Check> All(string content) =>
    [
        new("every sprite has a name of its own",
            () => AtlasJobs.Sprites(content).GroupBy(one => one.Sprite.Name).Where(group => group.Count() > 1)
                .Select(group => $"{group.Key} is in {string.Join(", ", group.Select(one => one.Atlas))}")),
        new("what people wear is drawn", () => Undrawn(new(content))),
    ];

    /// <summary>A picture leaves out what nobody has drawn, and says nothing.</summary>
    static IEnumerable<string> Undrawn(PartBox box) =>
        from person in box.People.Values
        let look = Traits.Of(person["look"])
        where !look.Has("form")
        from part in new[] { ("hair", look.Text("hair")) }
            .Concat(from name in (string[])["outer", "under", "item"]
                    where look.Find(name) != null
                    select (name, Traits.Of(look[name]).Text("kind")))
            .Concat(look.List("details").Select(static one => ("detail", one)))
        let drawn = $"{part.Item1}.{part.Item2}"
        where !Array.Exists(["", ".front", ".back", ".under", ".over", ".strap"],
            layer => box.Find(drawn + layer) != null)
        select $"{person.Text("first")}: nobody has drawn {drawn}";
}
