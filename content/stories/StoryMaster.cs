using System.Globalization;
using Quorel.Features.Story.Data;

namespace Quorel.Content.Stories;

/// <summary>Makes the tables that all episodes share: the places on the stage, the people and the sounds.</summary>
static class StoryMaster
{
    /// <summary>
    /// The number of places in an episode that have their own depth. Further places share the last depth.
    /// </summary>
    public const int PlaceCount = 24;

    /// <summary>How many pictures may follow each other before the stage is seen again.</summary>
    public const int PictureCount = 4;

    /// <summary>The height of people's necks, from the middle of the screen.</summary>
    const float NeckY = -50;

    /// <summary>Where things stand, on the text window's edge, from the middle of the screen.</summary>
    const float ThingFootY = -150;
    const float ThingHeight = 250;

    /// <summary>The depths of what lies before and behind the people. What is nearer has the smaller depth.</summary>
    const float ThingZ = 0.05f, FirstPlaceZ = 40, WeatherZ = -4, FirstPictureZ = -8;

    /// <summary>How much nearer each place and each picture lies than the one before.</summary>
    const float PlaceStep = 0.5f, PictureStep = 2.5f;

    /// <summary>How far the middle of a figure lies under its neck.</summary>
    const float NeckToMiddle = 100 * 0.9f;

    /// <summary>Where people stand: units from the middle, and the depth. The two far places lie behind.</summary>
    public static readonly IReadOnlyDictionary<string, (float X, float Z)> StandingSpots =
        new Dictionary<string, (float X, float Z)>
        {
            ["far left"] = (-470, 14), ["left"] = (-280, 8), ["middle"] = (0, 9), ["right"] = (280, 8),
            ["far right"] = (470, 14),
        };

    public static StoryBasicDataSet Make(StoryWorld world)
    {
        var master = new StoryBasicDataSet();
        foreach (var person in world.People.Values)
            master.Add(new StoryCharaData
            {
                mLabel = person.Name, mNameText = person.Name, mNameBoxColor = person.PlateColour,
                mFileName = $"Img/StoryChr/StoryChr_{person.Id:000}.png",
                mFaceFileName = $"Img/StoryChr/StoryChr_{person.Id:000}_Face.atlas",
            });
        foreach (var (name, plateColour) in world.OffstagePeople)
            master.Add(new StoryCharaData { mLabel = name, mNameText = name, mNameBoxColor = plateColour });
        const float personMiddleY = NeckY - NeckToMiddle, thingMiddleY = ThingFootY + ThingHeight / 2;
        foreach (var (spot, (x, z)) in StandingSpots)
        {
            master.Add(Layer(spot, x, personMiddleY, z));
            master.Add(Layer("Thing " + spot, x, thingMiddleY, ThingZ));
        }
        for (int i = 0; i < PlaceCount; i++) master.Add(Layer($"Place{i}", x: 0, y: 0, FirstPlaceZ - i * PlaceStep));
        master.Add(Layer("Weather", x: 0, y: 0, WeatherZ));
        for (int i = 0; i < PictureCount; i++)
            master.Add(Layer($"Picture{i}", x: 0, y: 0, FirstPictureZ - i * PictureStep));
        foreach (string sound in world.Sounds.Keys)
            master.Add(new StorySoundData
            {
                mLabel = sound, mType = "Sound010", mCueSheet = "Sound010_001_001", mCueName = sound.Replace(' ', '-')
            });
        foreach (var (title, song) in world.Songs)
            master.Add(new StorySoundData
            {
                mLabel = title, mType = song.Type, mCueSheet = song.Sheet, mCueName = song.Cue
            });
        return master;
    }

    static StoryLayerData Layer(string name, float x, float y, float z) =>
        new() { mLabel = name, mX = Text(x), mY = Text(y), mZ = Text(z) };
    static string Text(float number) => number.ToString(CultureInfo.InvariantCulture);
}
