namespace Quorel.Platform;

/// <summary>The place to tell an outside service how players came to the game. No edition has one.</summary>
public sealed class AttributionManager : SingletonComponent<AttributionManager>
{
    public enum EventType { TutorialComp = 0, Purchase = 1, RANK10 = 10, RANK50 = 50, RANK100 = 100, RANK200 = 200 }

    public void TrackEvent(EventType eventType, int productId) { }
}
