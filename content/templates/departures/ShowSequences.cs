using Quorel.Content.Staging;
using Quorel.Content.Tool;

namespace Quorel.Content.Templates.Departures;

/// <summary>
/// The seven parts of a show, on the beat of its song. The small figures have sequences of their own beside them: see
/// content/staging/digest.
/// </summary>
public sealed class ShowSequences : ITemplates
{
    /// <summary>The seconds that a thing takes to leave.</summary>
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

    public void Write(TemplateBook book)
    {
        AddPart(number: 0, seconds: 2.6, WriteFlyer);
        AddPart(number: 1, seconds: 2 - FrameSeconds, WriteProgramme);
        AddPart(number: 2, seconds: 6 - FrameSeconds, WriteLeadTurn);
        AddPart(number: 3, seconds: 8 - FrameSeconds, static part => WriteTurns(part, firstCard: 2, secondCard: 3));
        AddPart(number: 4, seconds: 8 - FrameSeconds, static part => WriteTurns(part, firstCard: 4, secondCard: 5));
        AddPart(number: 5, seconds: 4 - FrameSeconds, WriteGuestTurn);
        AddPart(number: 6, seconds: 4 - FrameSeconds, WriteFinale);

        void AddPart(int number, double seconds, Action<Part> write) =>
            book.Add(string.Format(PathFormat, number), t => write(new(new(t, seconds), seconds)));
    }

    static void WriteFlyer(Part part)
    {
        part.State("Lights", "Dark").State("Flyer", "Fall");
        part.Sound("sparkle").Sound("page", startTime: 1.7);
    }

    static void WriteProgramme(Part part)
    {
        part.State("Lights", "Lit").Sound("spotlight");
        part.State("Programme", "In").State("Pennant", "In", startTime: 0.2).Sound("page", startTime: 1.75);
    }

    static void WriteLeadTurn(Part part)
    {
        part.State("Actor1/Cloth", "Lead").State("Actor1/WordsPanel/Words", "Lead").Sound("crate").Voice(slot: 1);
        AddPoints(part, card: 1, startTime: 2);
    }

    static void WriteTurns(Part part, int firstCard, int secondCard)
    {
        foreach (var (card, startTime) in new[] { (firstCard, 0), (secondCard, 4) })
        {
            part.State($"Actor{card}/Cloth", "Turn", startTime)
                .State($"Actor{card}/WordsPanel/Words", "Turn", startTime).Sound("crate", startTime + 0.5)
                .Voice(card, startTime + 0.5);
            AddPoints(part, card, startTime);
        }
    }

    static void WriteGuestTurn(Part part)
    {
        part.State("Actor6/Cloth", "Guest").State("Actor6/WordsPanel/Words", "Guest").State("GuestThingMoves", "In");
        part.Sound("crate", startTime: 0.5).Voice(slot: 6, startTime: 0.5).Sound("tap-good", startTime: 1);
        foreach (double pushTime in (double[])[2, 2.5, 3]) part.Sound("slide", pushTime);
    }

    static void WriteFinale(Part part)
    {
        // When the player skips to this part, nothing may be left of the parts before.
        string[] earlierThings = ["Flyer", "Programme", "Pennant", "Counter1", "Counter2", "Counter3", "Chest1",
            "Chest2", "GuestThingMoves"];
        foreach (string thing in earlierThings) part.State(thing, "Off");
        for (int i = 1; i <= 6; i++) part.State($"Actor{i}/Cloth", "Off").State($"Actor{i}/WordsPanel/Words", "Off");
        part.State("Lights", "Lit").State("Company", "In").State("CatchCopyMoves", "In", startTime: 0.5)
            .State("CatchMoves", "In").State("Air", "On", startTime: 2);
        part.Sound("seal-claps", startTime: 2.3).Sound("applause-large", startTime: 2.8);
    }

    static void AddPoints(Part part, int card, double startTime)
    {
        var (counter, chest) = s_countersAndChests[card - 1];
        part.State($"Counter{counter}", "Turn", startTime).State($"Chest{chest}", "Turn", startTime + 2.5)
            .Sound("flaps", startTime + 1.7, startTime + 3);
    }

    sealed class Part(SequenceWriter writer, double seconds)
    {
        public Part State(string owner, string state, double startTime = 0)
        {
            writer.AddTimeline(owner, owner).AddState(owner, startTime, seconds, state);
            return this;
        }

        /// <param name="endTime">The second at which the sound is cut off, or 0 to let it end by itself.</param>
        public Part Sound(string cue, double startTime = 0, double endTime = 0)
        {
            writer.AddSound(startTime, endTime > 0 ? endTime : seconds,
                Array.IndexOf(s_soundNames, cue) + 1, endTime > 0);
            return this;
        }

        public Part Voice(int slot, double startTime = 0)
        {
            writer.AddVoice(startTime, seconds, slot);
            return this;
        }
    }
}
