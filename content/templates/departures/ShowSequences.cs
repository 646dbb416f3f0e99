using Quorel.Content.Staging;
using Quorel.Content.Tool;

namespace Quorel.Content.Templates.Departures;

/// <summary>
/// The seven parts of a show, on the beat of its song. The small figures have sequences of their own beside them: see
/// content/staging/digest.
/// </summary>
public sealed class ShowSequences : ITemplates
{
    /// <summary>The seconds in which an actor's banner and words leave the picture after their turn.</summary>
    public const float LeaveSeconds = 0.16f;

    /// <summary>
    /// The length of a frame in seconds. Parts are shorter by it, since each begins a frame after the last one has
    /// ended and must not fall behind the song.
    /// </summary>
    const double FrameSeconds = 1 / 30d;
    const string PathFormat = "Prefab/3D/DigestMain/Sequence/Digest_{0:00}_01";

    /// <summary>The counter and the chest that are used in the turn of each card.</summary>
    static readonly (int Counter, int Chest)[] s_countersAndChests = [(1, 1), (2, 2), (3, 1), (3, 1), (2, 2)];
    static readonly string[] s_soundNames =
        [.. TableFile.Read(System.IO.Path.Combine(ProjectFolder.Content, "staging", "digest", "sounds.tsv"))
            .Select(static row => row["cueName"])];

    public void Write(TemplateBook templates)
    {
        AddPart(number: 0, seconds: 2.6, WriteFlyer);
        AddPart(number: 1, seconds: 2 - FrameSeconds, WriteProgramme);
        AddPart(number: 2, seconds: 6 - FrameSeconds, WriteLeadTurn);
        AddPart(number: 3, seconds: 8 - FrameSeconds, static part => WriteTurns(part, firstCard: 2, secondCard: 3));
        AddPart(number: 4, seconds: 8 - FrameSeconds, static part => WriteTurns(part, firstCard: 4, secondCard: 5));
        AddPart(number: 5, seconds: 4 - FrameSeconds, WriteGuestTurn);
        AddPart(number: 6, seconds: 4 - FrameSeconds, WriteFinale);

        void AddPart(int number, double seconds, Action<ShowPart> write) =>
            templates.Add(string.Format(PathFormat, number), t =>
                write(new ShowPart(new SequenceWriter(t, seconds), seconds)));
    }

    static void WriteFlyer(ShowPart part)
    {
        part.PlayState("Lights", "Dark").PlayState("Flyer", "Fall");
        part.PlaySound("sparkle").PlaySound("page", startTime: 1.7);
    }

    static void WriteProgramme(ShowPart part)
    {
        part.PlayState("Lights", "Lit").PlaySound("spotlight");
        part.PlayState("Programme", "In").PlayState("Pennant", "In", startTime: 0.2).PlaySound("page", startTime: 1.75);
    }

    static void WriteLeadTurn(ShowPart part)
    {
        part.PlayState("Actor1/Cloth", "Lead").PlayState("Actor1/WordsPanel/Words", "Lead");
        part.PlaySound("crate").PlayVoice(actorNumber: 1);
        AddPoints(part, card: 1, startTime: 2);
    }

    static void WriteTurns(ShowPart part, int firstCard, int secondCard)
    {
        foreach (var (card, startTime) in new[] { (firstCard, 0), (secondCard, 4) })
        {
            part.PlayState($"Actor{card}/Cloth", "Turn", startTime)
                .PlayState($"Actor{card}/WordsPanel/Words", "Turn", startTime).PlaySound("crate", startTime + 0.5)
                .PlayVoice(card, startTime + 0.5);
            AddPoints(part, card, startTime);
        }
    }

    static void WriteGuestTurn(ShowPart part)
    {
        part.PlayState("Actor6/Cloth", "Guest").PlayState("Actor6/WordsPanel/Words", "Guest")
            .PlayState("GuestThingMoves", "In");
        part.PlaySound("crate", startTime: 0.5).PlayVoice(actorNumber: 6, startTime: 0.5)
            .PlaySound("tap-good", startTime: 1);
        foreach (double pushTime in (double[])[2, 2.5, 3]) part.PlaySound("slide", pushTime);
    }

    static void WriteFinale(ShowPart part)
    {
        // When the player skips to the finale, nothing from the earlier parts of the show may still be seen.
        string[] earlierThings = ["Flyer", "Programme", "Pennant", "Counter1", "Counter2", "Counter3", "Chest1",
            "Chest2", "GuestThingMoves"];
        foreach (string thing in earlierThings) part.PlayState(thing, "Off");
        for (int actorNumber = 1; actorNumber <= 6; actorNumber++)
            part.PlayState($"Actor{actorNumber}/Cloth", "Off").PlayState($"Actor{actorNumber}/WordsPanel/Words", "Off");
        part.PlayState("Lights", "Lit").PlayState("Company", "In")
            .PlayState(ShowActors.SloganMoves, "In", startTime: 0.5).PlayState("CatchMoves", "In")
            .PlayState("Air", "On", startTime: 2); // the falling paper
        part.PlaySound("seal-claps", startTime: 2.3).PlaySound("applause-large", startTime: 2.8);
    }

    static void AddPoints(ShowPart part, int card, double startTime)
    {
        var (counter, chest) = s_countersAndChests[card - 1];
        part.PlayState($"Counter{counter}", "Turn", startTime).PlayState($"Chest{chest}", "Turn", startTime + 2.5)
            .PlaySound("flaps", startTime + 1.7, startTime + 3);
    }

    sealed class ShowPart(SequenceWriter writer, double partEndTime)
    {
        public ShowPart PlayState(string owner, string state, double startTime = 0)
        {
            writer.AddTimeline(name: owner, owner).AddState(owner, startTime, partEndTime, state);
            return this;
        }

        /// <param name="endTime">The second at which the sound is cut off, or 0 to let it end by itself.</param>
        public ShowPart PlaySound(string cue, double startTime = 0, double endTime = 0)
        {
            bool isCutOff = endTime > 0;
            int soundNumber = Array.IndexOf(s_soundNames, cue) + 1;
            writer.AddSound(startTime, isCutOff ? endTime : partEndTime, soundNumber, isCutOff);
            return this;
        }

        public ShowPart PlayVoice(int actorNumber, double startTime = 0)
        {
            writer.AddVoice(startTime, partEndTime, actorNumber);
            return this;
        }
    }
}
