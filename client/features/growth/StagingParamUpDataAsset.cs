/*
 * Keeps a list of messages for each of three trainings, each message tying an actor's id to at
 * most four lines.
 */
namespace Quorel.Features.Growth;

/// <summary>What each actor says after each special training.</summary>
public sealed class StagingParamUpDataAsset
{
    public const string AssetPath = "DataAsset/Staging/StagingParamUp.asset";

    public sealed record StagingParamUpChrMessage(string chrName, int chrID, string SlideInMessage01,
        string SlideInMessage02, string SlideInMessage03, string SlideInMessage04)
    {
        /// <summary>
        /// Empty slots are dropped and the order is kept, so "A", "", "C", "" yields A, then C.
        /// </summary>
        public IEnumerable<string> Lines =>
            ((string[])[SlideInMessage01, SlideInMessage02, SlideInMessage03, SlideInMessage04])
                .Where(static line => line != "");
    }

    public List<StagingParamUpChrMessage> specialtraining1 = [], specialtraining2 = [], specialtraining3 = [];
}
