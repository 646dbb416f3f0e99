namespace Quorel.Features.Work;

public sealed partial class AppSceneArbeit
{
    /// <summary>The paths of the files that a shift needs.</summary>
    public static class Path
    {
        const string Ui = "Prefab/UI/ArbeitMain/ArbeitMain", World = "Prefab/3D/ArbeitMain/",
            Effect = "Prefab/Effect/ArbeitMain/", Assets = "DataAsset/Arbeit/", Signs = "Prefab/3D/ShowMain/EmoIcon/";

        public const string Main = Ui, MainStart = Ui + "_Start", MainFinish = Ui + "_Finish",
            MainResult = Ui + "_Result", MainTarget = Ui + "_Target", Map = World + "Map/Map",
            EffectCoin = Effect + "Eff_Coin01", EffectTBox = Effect + "Eff_Tbox01", Emo07 = Signs + "EmoIcon07",
            Emo12 = Signs + "EmoIcon12", AssetMaster = Assets + "master.asset",
            AssetTalkMaster = Assets + "Talk/talk_master.asset";

        /// <summary>The files that are the same for every area and every pair.</summary>
        public static readonly string[] Paths = [Main, MainStart, MainFinish, MainResult, MainTarget, Emo07, Emo12, Map,
            EffectCoin, EffectTBox, AssetMaster, AssetTalkMaster];

        /// <param name="index">1 for the left figure, 2 for the right one.</param>
        public static string GetSdChr(int index) => $"Prefab/3D/ShowMain/SdChr/SdChr{index:00}";
        public static string GetArea(int areaId) => $"{Assets}Area/area_{areaId:000}.asset";
        public static string GetTalkArea(int areaId) => $"{Assets}Talk/talk_{areaId:000}.asset";

        public static string GetAreaEnv(int areaId) => $"{World}Map/Map{areaId:00}/Map{areaId:00}_AreaEnv";
        public static string GetAreaAudience(int areaId) => $"{World}Map/Map{areaId:00}/Map{areaId:00}_Audience";
        public static string GetAreaSpot(int areaId, int spotId) =>
            $"{World}Map/Map{areaId:00}/Map{areaId:00}_Area{spotId:00}";

        // The sequences that the two actors play on the stage: before, during and after the work.
        public static string GetSeqAct01(int sequenceId) => $"{World}Sequence/Arbeit_Act{sequenceId:000}_01";
        public static string GetSeqAct02(int sequenceId) => $"{World}Sequence/Arbeit_Act{sequenceId:000}_02";
        public static string GetSeqAct03(int sequenceId) => $"{World}Sequence/Arbeit_Act{sequenceId:000}_03";
    }
}
