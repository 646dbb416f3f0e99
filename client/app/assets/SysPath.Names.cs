/*
 * Holds fixed asset paths as constants, grouped by what they belong to and then by kind of asset,
 * so that a caller writes SysPath.Dialog.Prefab.Belt. Paths that depend on an id come from methods
 * such as GetCardIcon instead. Where several files share a folder, a private constant holds it and
 * the compiler joins the texts, so there is no start-up order to keep. The compiler can't tell
 * whether a file exists: when an asset is moved or renamed, its text here has to change too.
 */
namespace Quorel.Assets;

// The paths that code uses most.
public static partial class SysPath
{
    public static class Card
    {
        public static class Prefab { public const string Icon = "Prefab/UI/CardIcon/CardIcon.prefab"; }
        /// <summary>
        /// The same text that GetCardIcon(0) returns, written out: the kind Card01 with the numbers
        /// of PictureWithoutCard. If that pattern or those numbers change, this constant has to
        /// follow.
        /// </summary>
        public static class Png { public const string Deafault = "Img/Card01/Card01_000_000.png"; }
    }

    public static class SdChr
    {
        public static class Prefab
        {
            /// <summary>
            /// Private by default, so callers see only whole paths. The slash at the end is needed,
            /// as file names are simply appended: without it Pebblo would become
            /// Prefab/3D/ShowMain/SdChrSdChr_Pebblo.prefab.
            /// </summary>
            const string Folder = "Prefab/3D/ShowMain/SdChr/";
            /// <summary>
            /// Inside this class the plain name SdChr means this constant and hides the outer
            /// class. Its file, SdChr01, has a number and no underscore, unlike the other two, so
            /// one pattern can't yield all three.
            /// </summary>
            public const string SdChr = Folder + "SdChr01.prefab", Pebblo = Folder + "SdChr_Pebblo.prefab",
                Zigg = Folder + "SdChr_Zigg.prefab";
        }

        /// <summary>
        /// Has a constant of the same name as Prefab but with another path, so the class written
        /// before the name decides which asset a caller gets.
        /// </summary>
        public static class Anime { public const string SdChr = "Prefab/3D/Dialog/Dialog_Profile_SdChr01.prefab"; }

        public static class Effect
        {
            const string Scout = "Prefab/3D/ScoutMain/Stage/", SignFolder = "Prefab/3D/ShowMain/EmoIcon/";
            /// <summary>
            /// SR goes with the gold file and R with the silver one. The files say Pebb where the
            /// constants say Pebblo, so neither name can be derived from the other.
            /// </summary>
            public const string PebbloSR = Scout + "Eff_PebbGold.prefab", PebbloR = Scout + "Eff_PebbSilver.prefab";
            /// <summary>
            /// The numbers have gaps (04, 07, 10, 11, 12), so a loop that counts through them would
            /// ask for names that aren't listed.
            /// </summary>
            public const string EmoIcon04 = SignFolder + "EmoIcon04.prefab",
                EmoIcon07 = SignFolder + "EmoIcon07.prefab",
                EmoIcon10 = SignFolder + "EmoIcon10.prefab", EmoIcon11 = SignFolder + "EmoIcon11.prefab",
                EmoIcon12 = SignFolder + "EmoIcon12.prefab";
        }

        public static class Asset { public const string CardDetailSdChr = "DataAsset/Dialog/CardDetailSdChr.asset"; }
    }

    public static class Bg
    {
        public static class Prefab { public const string PrepBgPath = "Prefab/3D/Mypage/Prep_Bg.prefab"; }

        public static class Img
        {
            /// <summary>
            /// The two StoryBg01 pictures end in a pair of numbers, such as 004_01. NumberedPath
            /// writes only one number, so it can't build them.
            /// </summary>
            public const string BgPath = "Img/3D/Mypage/Prep_Bg.png",
                EventBgPath = "Img/StoryBg01/StoryBg01_004_01.png", WeekBgPath = "Img/StoryBg01/StoryBg01_028_01.png";
        }
    }

    public static class Dialog
    {
        public static class Prefab
        {
            const string Folder = "Prefab/UI/Dialog/";
            /// <summary>
            /// Each constant is named exactly like its file without the extension, which makes a
            /// wrong entry easy to spot. The variants don't form a full grid: DialogBtnS has
            /// Mi_Mi_Mi but DialogBtnL doesn't. A name put together from pieces may therefore not
            /// be listed.
            /// </summary>
            public const string
                Belt = Folder + "Belt.prefab",
                Collider = Folder + "Collider.prefab",
                Connecting = Folder + "Connecting.prefab",
                DialogBase_L = Folder + "DialogBase_L.prefab",
                DialogBase_M = Folder + "DialogBase_M.prefab",
                DialogBase_S = Folder + "DialogBase_S.prefab",
                DialogBase_S_Error = Folder + "DialogBase_S_Error.prefab",
                DialogBase_W = Folder + "DialogBase_W.prefab",
                DialogBtnL_Mi = Folder + "DialogBtnL_Mi.prefab",
                DialogBtnL_Mi_Mi = Folder + "DialogBtnL_Mi_Mi.prefab",
                DialogBtnL_Mi_Ne = Folder + "DialogBtnL_Mi_Ne.prefab",
                DialogBtnL_Mi_Po = Folder + "DialogBtnL_Mi_Po.prefab",
                DialogBtnL_Ne_Po = Folder + "DialogBtnL_Ne_Po.prefab",
                DialogBtnL_Po = Folder + "DialogBtnL_Po.prefab",
                DialogBtnS_Mi = Folder + "DialogBtnS_Mi.prefab",
                DialogBtnS_Mi_Mi = Folder + "DialogBtnS_Mi_Mi.prefab",
                DialogBtnS_Mi_Mi_Mi = Folder + "DialogBtnS_Mi_Mi_Mi.prefab",
                DialogBtnS_Mi_Mi_Po = Folder + "DialogBtnS_Mi_Mi_Po.prefab",
                DialogBtnS_Mi_Ne = Folder + "DialogBtnS_Mi_Ne.prefab",
                DialogBtnS_Mi_Ne_Po = Folder + "DialogBtnS_Mi_Ne_Po.prefab",
                DialogBtnS_Mi_Po = Folder + "DialogBtnS_Mi_Po.prefab",
                DialogBtnS_Mi_Po_Po = Folder + "DialogBtnS_Mi_Po_Po.prefab",
                DialogBtnS_Ne_Po = Folder + "DialogBtnS_Ne_Po.prefab",
                DialogBtnS_Po = Folder + "DialogBtnS_Po.prefab",
                DialogContL_BuyJewel_Item = Folder + "DialogContL_BuyJewel_Item.prefab",
                DialogContL_BuyJewel_Scroll = Folder + "DialogContL_BuyJewel_Scroll.prefab",
                DialogContL_InputBirthday = Folder + "DialogContL_InputBirthday.prefab",
                DialogContL_InputBirthday_Item = Folder + "DialogContL_InputBirthday_Item.prefab",
                DialogContL_Item_RecoverLp = Folder + "DialogContL_Item_RecoverLp.prefab",
                DialogContL_LinkSkill_Item = Folder + "DialogContL_LinkSkill_Item.prefab",
                DialogContL_Scroll_RecoverSp = Folder + "DialogContL_Scroll_RecoverSp.prefab",
                DialogContL_Scroll_V = Folder + "DialogContL_Scroll_V.prefab",
                DialogContL_SortBtn8_FilterBtn8 = Folder + "DialogContL_SortBtn8_FilterBtn8.prefab",
                DialogContL_Text = Folder + "DialogContL_Text.prefab",
                DialogContL_WebView = Folder + "DialogContL_WebView.prefab",
                DialogContM_ConfirmJewel = Folder + "DialogContM_ConfirmJewel.prefab",
                DialogContM_FilterBtn6 = Folder + "DialogContM_FilterBtn6.prefab",
                DialogContM_ItemInfo = Folder + "DialogContM_ItemInfo.prefab",
                DialogContM_LpResult = Folder + "DialogContM_LpResult.prefab",
                DialogContM_RankResult = Folder + "DialogContM_RankResult.prefab",
                DialogContM_Reward_Msg = Folder + "DialogContM_Reward_Msg.prefab",
                DialogContM_Text = Folder + "DialogContM_Text.prefab",
                DialogContS_FilterBtn3 = Folder + "DialogContS_FilterBtn3.prefab",
                DialogContS_JewelResult = Folder + "DialogContS_JewelResult.prefab",
                DialogContS_Reward = Folder + "DialogContS_Reward.prefab",
                DialogContS_Text = Folder + "DialogContS_Text.prefab",
                DialogContW_CardInfo = Folder + "DialogContW_CardInfo.prefab",
                DialogContW_CommonSortFilter = Folder + "DialogContW_CommonSortFilter.prefab",
                DialogContW_Item_GuestSel = Folder + "DialogContW_Item_GuestSel.prefab",
                DialogContW_Notice = Folder + "DialogContW_Notice.prefab",
                DialogContW_Scroll_Icon = Folder + "DialogContW_Scroll_Icon.prefab",
                DialogContW_Scroll_Icon_Info = Folder + "DialogContW_Scroll_Icon_Info.prefab",
                DialogContW_Scroll_V = Folder + "DialogContW_Scroll_V.prefab",
                DialogContW_SortBtn10_FilterBtn10 = Folder + "DialogContW_SortBtn10_FilterBtn10.prefab",
                DialogContW_Tab_Tos = Folder + "DialogContW_Tab_Tos.prefab",
                DialogContW_WebView = Folder + "DialogContW_WebView.prefab",
                DialogTitle = Folder + "DialogTitle.prefab",
                DialogTitle_Icon = Folder + "DialogTitle_Icon.prefab",
                Download_Middle = Folder + "Download_Middle.prefab",
                Fade = Folder + "Fade.prefab",
                Filter = Folder + "Filter.prefab",
                InputPlate_10 = Folder + "InputPlate_10.prefab",
                InputPlate_60 = Folder + "InputPlate_60.prefab",
                Loading = Folder + "Loading.prefab",
                Mask_OutSide = Folder + "Mask_OutSide.prefab",
                Next = Folder + "Next.prefab",
                TouchScreen = Folder + "TouchScreen.prefab";
        }
    }
}
