using System.Text.Json.Nodes;
using Quorel.Content.Templates;
using Quorel.Content.Tool;
using Quorel.Engine.Motion;
using Quorel.Engine.Reels;
using Quorel.Features.Cutscene.Events;

namespace Quorel.Content.Staging;

/// <summary>A show that stops for ever is the worst that a player can meet: whatever sequences wait for must be there.</summary>
public static class StagingChecks
{
    public static IEnumerable<Check> All(string content) =>
    [
        new("every sequence ends, finds whom it moves, and plays states that are there", () => Sequences(content)),
        new("every sound of a scene is in its table", () => Sounds(content)),
        new("whatever is written for a scene is played", () => Lost(content)),
    ];

    static IEnumerable<string> Lost(string content)
    {
        var company = new Company(content);
        foreach (var scene in StagedScene.All(company).Where(static scene => scene.Faults.Count == 0))
        {
            var (texts, sounds) = (new SceneTexts(scene), new SceneSounds(company, scene));
            var played = new List<(StagedSequence Sequence, StageNotes Notes)>();
            foreach (var sequence in SequenceList.Of(scene))
            {
                var notes = new StageNotes();
                SequenceTemplates.Write(notes, company, sequence, texts, sounds);
                played.Add((sequence, notes));
            }
            foreach (var cue in scene.Cues)
                foreach (string what in Expected(scene, cue, texts))
                    if (!played.Exists(one => Plays(one.Sequence, one.Notes, cue, what)))
                        yield return $"{scene.Folder}/{scene.Name}, {scene.Parts[cue.Part].Names[0]}, "
                            + $"{cue.At - scene.Parts[cue.Part].Begins:0.0} s: {cue.Who} {cue.What} {cue.Text}: no \"{what}\"";
            foreach (string thing in scene.Things.Keys.Where(thing => !played.Exists(one => one.Notes.Seen.Contains(thing))))
                yield return $"{scene.Folder}/{scene.Name}: {thing} is never seen";
        }

        static bool Plays(StagedSequence sequence, StageNotes notes, Cue cue, string what)
        {
            foreach (var (part, at) in sequence.Parts)
                if (part == sequence.Scene.Parts[cue.Part] && notes.Has(cue.At - part.Begins + at - sequence.From, what)) return true;
            return false;
        }
    }

    static IEnumerable<string> Expected(StagedScene scene, Cue cue, SceneTexts texts)
    {
        bool isThing = scene.Things.ContainsKey(cue.Who);
        if (cue.What == "says")
        {
            yield return StageNotes.Line(texts.Message(cue.Text));
            if (cue.Speakers.Any(scene.Roles.Contains)) yield return StageNotes.AnyVoice;
        }
        if (cue.What == "tilt") yield return StageNotes.Tilt(cue.Who, cue.Number);
        if (cue.What == "moves" && isThing) yield return StageNotes.Move(cue.Who, cue.Text);
    }

    static IEnumerable<string> Sounds(string content)
    {
        var company = new Company(content);
        foreach (var scene in StagedScene.All(company))
        {
            var sounds = new SceneSounds(company, scene);
            foreach (string name in scene.Cues.Where(static cue => cue.Who is "sound" or "music" && cue.What != "off").Select(static cue => cue.What)
                .Distinct())
                if (sounds.Number(name) == 0) yield return $"{scene.Folder}/{scene.Name}: {name} is in no row";
        }
    }

    static IEnumerable<string> Sequences(string content)
    {
        var templates = TemplateJobs.Written(content).Where(static template => template.Faults.Count == 0)
            .Select(static template => (template.Path, Tree: JsonNode.Parse(template.Json)!)).ToList();
        // Every object by its name, with the states of the animators on it and below.
        var known = new Dictionary<string, HashSet<string>>();
        foreach (var (_, tree) in templates) Learn(tree, known);
        foreach (var (path, tree) in templates)
        {
            foreach (var sequence in Parts(tree, typeof(ReelSequence)))
                if (((int?)sequence["Length"] ?? 0) <= 0) yield return $"{path} has no length: whoever waits for its end waits for ever";
            foreach (var timeline in Objects(tree).Where(static one => one["parts"]?.AsArray().Any(static part => Is(part, typeof(ReelTimeline))) == true))
            {
                string owner = (string?)Parts(timeline, typeof(ReelTimeline)).First()["OwnerPath"] ?? "";
                string name = owner[(owner.LastIndexOf('/') + 1)..];
                // Figures get their names from the feature; their links must be there.
                if (owner.Contains('/') && owner.Split('/')[^2] is var link
                    && !known.ContainsKey(link)) yield return $"{path}: nothing is called {link} in {owner}";
                foreach (var one in Parts(timeline, typeof(FStateEvent)))
                {
                    string state = (string?)one["m_state"] ?? "", below = (string?)one["m_below"] ?? "";
                    if (known.TryGetValue(below == "" ? name : below, out var states) && states.Count > 0 && !states.Contains(state))
                        yield return $"{path}: {(below == "" ? name : below)} has no state {state}, only {string.Join(", ", states.Take(12))}";
                }
            }
        }
    }

    static HashSet<string> Learn(JsonNode thing, Dictionary<string, HashSet<string>> known)
    {
        var states = new HashSet<string>();
        foreach (var part in thing["parts"]?.AsArray() ?? [])
            if (Is(part, typeof(Animator)) && part!["States"]?["clips"] is JsonArray clips)
                foreach (var clip in clips) states.Add((string)clip!["name"]!);
        foreach (var child in thing["children"]?.AsArray() ?? []) states.UnionWith(Learn(child!, known));
        string name = (string)thing["name"]!;
        if (!known.TryAdd(name, states)) known[name].UnionWith(states);
        return states;
    }

    static IEnumerable<JsonNode> Objects(JsonNode thing) => (thing["children"]?.AsArray() ?? []).SelectMany(static child => Objects(child!)).Prepend(thing);
    static IEnumerable<JsonNode> Parts(JsonNode thing, Type type) => (thing["parts"]?.AsArray() ?? []).Where(part => Is(part, type))!;
    static bool Is(JsonNode? part, Type type) => (string?)part?["is"] == type.FullName;
}
