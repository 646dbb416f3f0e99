namespace Quorel.Features.Lesson;

/// <summary>The sprites of the lamps for a lesson's missions and for the closeness to its partner.</summary>
static class LessonLamps
{
    public const string LitMissionLamp = "Lamp_Mission_1", UnlitMissionLamp = "Lamp_Mission_0";
    public const string LitClosenessLamp = "Lamp_Master_1", UnlitClosenessLamp = "Lamp_Master_0";
}
