namespace Quorel.Features.Lesson;

/// <summary>The sprites of the lamps for a lesson's missions and for the closeness to its partner.</summary>
static class LessonLamps
{
    public const string LitMission = "Lamp_Mission_1", UnlitMission = "Lamp_Mission_0";
    public const string LitCloseness = "Lamp_Master_1", UnlitCloseness = "Lamp_Master_0";
}
