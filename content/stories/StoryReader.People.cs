/*
 * Keeps track of who and what stands at which spot, and turns entrances, exits, moves and gestures
 * into rows of the scenario. Each command checks its names and spots against m_stage and then
 * updates it along with the rows, so later commands and the scenes compared at choices and jumps
 * see the stage as it is at that line. Mistakes are noted as faults and reading goes on. Pictures
 * and character entries that the rows refer to are registered on the way.
 */
using System.Text.RegularExpressions;
using Quorel.Features.Story;
using Quorel.Features.Story.Data;

namespace Quorel.Content.Stories;

// Who stands on the stage, where, and in which dress. Things stand there, too.
public sealed partial class StoryReader
{
    /// <param name="Label">
    /// The label by which the story's tables know the person; empty if that is the person's name.
    /// </param>
    sealed record PlacedPerson(string Spot, string Label);

    /// <summary>
    /// Keyed by name, for people and things alike. The values can't change once made, so copying
    /// the dictionary is enough to keep a scene.
    /// </summary>
    Dictionary<string, PlacedPerson> m_stage = [];

    /// <summary>Splits a list at the commas before a person or a thing. Titles of cards have commas, too.</summary>
    string[] SplitList(string value) =>
        Regex.Split(value, $", (?=(?:{string.Join('|', m_world.People.Keys.Concat(m_world.Things))})\\b)");

    /// <summary>
    /// "Ann far left in Rain Coat" gives "Ann", "far left" and "Rain Coat"; parts left out are
    /// empty texts. SplitList cuts only before known names, so an unknown name after a comma stays
    /// in the entry before it.
    /// </summary>
    IEnumerable<(string Who, string Where, string Costume)> ParsePeople(string value)
    {
        foreach (string entry in SplitList(value))
            if (NewcomerPattern().Match(entry) is { Success: true } match)
                yield return (match.Groups[1].Value, match.Groups[2].Value, match.Groups[3].Value);
    }

    void Enter(string peopleText)
    {
        var newcomers = ParsePeople(peopleText).ToList();
        foreach (var (i, (who, spot, costume)) in newcomers.Index())
        {
            bool isPerson = m_world.People.ContainsKey(who);
            if (!isPerson && !m_world.Things.Contains(who))
            {
                AddUnknownFault("person or thing", who, m_world.People.Keys.Concat(m_world.Things));
                continue;
            }
            // These faults don't stop the entrance: the newcomer is still put on stage, so later
            // lines about them don't bring up further faults.
            if (m_stage.ContainsKey(who)) AddFault($"{who} is there already");
            if (spot == "") AddFault($"where does {who} stand?");
            else if (m_stage.Values.Any(one => one.Spot == spot)) AddFault($"{spot} is taken");
            // All but the last entry are marked NoWait, so the newcomers fade in together.
            string waitMode = i < newcomers.Count - 1 ? NoWait : "";
            if (!isPerson)
            {
                m_stage[who] = new(spot, Label: "");
                string path = $"Img/StoryObj01/{who.Replace(' ', '-')}.png";
                Pictures.TryAdd(path, new ThingPicture(who));
                // Things have layers of their own at each spot, before the people, which
                // StoryMaster makes under the name "Thing " and the spot.
                AddRow(StorySetting.IdObj, RegisterTexture(who, "Obj", path), arg3: RegisterLayer("Thing " + spot),
                    arg6: FadeDuration, waitMode: waitMode);
                continue;
            }
            m_stage[who] = new(spot, costume == "" ? "" : AddCostumeLabel(who, costume));
            AddRow(StorySetting.IdCharacter, LabelOf(who),
                arg3: RegisterLayer(spot), arg6: FadeDuration, waitMode: waitMode);
            // The story player remembers faces, but people enter with a calm one.
            const string calmFaceNumber = "1";
            AddRow(StorySetting.IdFace, LabelOf(who), calmFaceNumber);
        }
    }

    string AddCostumeLabel(string who, string costume)
    {
        var person = m_world.People[who];
        if (!m_world.Costumes.TryGetValue((person.Id, costume), out var card))
        {
            AddFault($"no card of {who} is called {costume}");
            // The empty label stands for the person's name, so they appear in their usual looks.
            return "";
        }
        string label = $"{who} in {costume}", path = $"Img/StoryChr/StoryChr_{person.Id:000}_{card.Picture}.png";
        Pictures.TryAdd(path, new CostumePicture(person.Id, card));
        // Add is true only the first time, so a costume worn in several entrances gets one entry
        // in the tables.
        if (m_addedLabels.Add(("chara", label)))
            UsedAssets.Add(new StoryCharaData
            {
                mLabel = label, mNameText = who, mNameBoxColor = person.PlateColour, mFileName = path,
                mFaceFileName = path.Replace(".png", "_Face.atlas")
            });
        return label;
    }

    void Exit(string peopleText)
    {
        // The names are copied into an array because the loop takes them out of m_stage.
        string[] leavingNames = peopleText == "all"
            ? [.. m_stage.Keys]
            : [.. ParsePeople(peopleText).Select(static person => person.Who)];
        foreach (var (i, who) in leavingNames.Index())
        {
            if (!m_stage.ContainsKey(who)) AddFault($"{who} is not there");
            else RemoveFromStage(who, i < leavingNames.Length - 1 ? NoWait : "");
            // Only now, as the entry holds the costume's label, by which the person was shown.
            // Removing an absent name does nothing.
            m_stage.Remove(who);
        }
    }

    void RemoveFromStage(string who, string waitMode) =>
        AddRow(m_world.People.ContainsKey(who) ? StorySetting.IdCharacterOff : StorySetting.IdObjOff,
            m_world.People.ContainsKey(who) ? LabelOf(who) : who, arg6: FadeDuration, waitMode: waitMode);

    /// <summary>Whether a person is turned to the left, as all are who stand on the right.</summary>
    bool IsTurnedLeft(string who) =>
        m_stage.TryGetValue(who, out var placedPerson) && StoryMaster.StandingSpots[placedPerson.Spot].X > 0;

    void Move(string peopleText)
    {
        foreach (var (who, spot, _) in ParsePeople(peopleText))
        {
            if (!m_stage.TryGetValue(who, out var placedPerson))
            {
                AddFault($"{who} is not there");
                continue;
            }
            // Entries are handled one after the other, so a spot that a later entry is about to
            // leave still counts as taken, and so does the mover's own.
            if (spot == "") AddFault($"where does {who} go?");
            else if (m_stage.Values.Any(one => one.Spot == spot)) AddFault($"{spot} is taken");
            if (spot == "") continue;
            // The old direction has to be read before the new spot is stored.
            bool isPerson = m_world.People.ContainsKey(who), wasTurnedLeft = IsTurnedLeft(who);
            m_stage[who] = placedPerson with { Spot = spot };
            var (x, z) = StoryMaster.StandingSpots[spot];
            string label = isPerson ? LabelOf(who) : who;
            // Only spots with a positive X turn a person to the left. Going from "right" to "left"
            // turns them, but from "middle" to "left" does not.
            if (isPerson && wasTurnedLeft != IsTurnedLeft(who))
            {
                // The picture of a person who is turned to the left is mirrored.
                int xScale = wasTurnedLeft ? 1 : -1;
                Rows.Add(new()
                {
                    mCommand = StorySetting.IdTween, mArg1 = label, mArg2 = "ScaleTo",
                    mArg3 = $"x={xScale} time=0.16", mArg4 = "linear"
                });
            }
            // A person also gets the depth of the new spot; a thing keeps its own, which is the
            // same at all spots.
            Rows.Add(new()
            {
                mCommand = StorySetting.IdTween, mArg1 = label, mArg2 = "MoveTo",
                mArg3 = $"x={x}{(isPerson ? $" z={z}" : "")} time=0.4", mArg4 = "easeInOutQuad"
            });
        }
    }

    void HopOrBow(string value)
    {
        // The last blank divides name and gesture, since names may contain blanks: "Old Tom bow"
        // gives "Old Tom" and clip 3, "Jump03". Without a blank the whole value is taken as the
        // name.
        int blankIndex = value.LastIndexOf(' ');
        string who = blankIndex < 0 ? value : value[..blankIndex];
        // IndexOf gives -1 for an unknown gesture, so adding 1 makes 0 mean "none" and numbers the
        // clips from 1.
        int clipNumber = Array.IndexOf(["hop", "hops", "bow"], value[(blankIndex + 1)..]) + 1;
        if (clipNumber == 0 || !m_stage.ContainsKey(who)) AddFault($"hop, hops or bow, for somebody on stage: {value}");
        else AddRow(StorySetting.IdAnime, LabelOf(who), $"Jump0{clipNumber}", waitMode: NoWait);
    }

    /// <summary>
    /// The first group is lazy, so it leaves a spot or a costume at the end to the later groups.
    /// </summary>
    [GeneratedRegex("^(.+?)(?: (far left|far right|left|middle|right))?(?: in (.+))?$")]
    private static partial Regex NewcomerPattern();
}
