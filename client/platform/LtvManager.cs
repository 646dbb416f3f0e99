namespace Quorel.Platform;

/// <summary>The place to tell an outside service how long players stay. No edition has one.</summary>
public sealed class LtvManager : SingletonComponent<LtvManager>
{
    public enum ltvPointId { TutorialComp = 0, Purchase = 1, RANK10 = 10, RANK50 = 50, RANK100 = 100, RANK200 = 200 }
    public enum iOSLtvId
    {
        TutorialComp = 9204, Purchase = 9205, RANK10 = 9209, RANK50 = 9210, RANK100 = 9211, RANK200 = 9212
    }
    public enum AndroidLtvId
    {
        TutorialComp = 9206, Purchase = 9207, RANK10 = 9213, RANK50 = 9214, RANK100 = 9215, RANK200 = 9216
    }

    public void LtvTrackEvent(ltvPointId pointId, int productId) { }
}
