/*
 * Numbers the screens from 0 without gaps, because the number is also the index of the screen's
 * row in s_rows. GetHeader, GetScene and GetArea read the row at that index, and GetScreen casts a
 * found index back to this type. A member and its row must therefore be added together and at the
 * same position.
 */
namespace Quorel.Core;

public static partial class AppScreen
{
    /// <summary>
    /// Every screen of the game, a row for each area. Compiled patches contain the numbers, so add new screens at the
    /// end.
    /// </summary>
    public enum ScreenType
    {
        /// <summary>
        /// None_Top is 0 and so the value of an unset ScreenType field, whereas GetScreen answers
        /// Free, 2, for an unknown id.
        /// </summary>
        None_Top, None_Debug,
        Free,
        DownloadShort_Top, DownloadShort_Wait,
        DownloadLong,
        Title_Top, Title_Migration, Title_CacheClear, Title_Twitter, Title_Support, Title_Movie_Top, Title_Movie_Game,
        Title_LoginBonus,
        /// <summary>
        /// Mypage_Top is 14, after the 14 screens from 0 to 13 above.
        /// </summary>
        Mypage_Top, Mypage_Friend_List, Mypage_Friend_Search, Mypage_Friend_Request, Mypage_Friend_Approval,
        Mypage_Friend_Chat, Mypage_Mission_Daily, Mypage_Mission_Weekly, Mypage_Mission_Event, Mypage_Mission_Rookie,
        Mypage_Pressent_List, Mypage_Pressent_History, Mypage_EventTop, Mypage_EventTopCamp, Mypage_EventRanking,
        Mypage_EventGacha, Mypage_EventVoteChrSelect, Mypage_EventVoteChrMain, Mypage_RevivalEventSelect,
        Story_Main_Top, Story_Main_Story, Story_BackStage_Top, Story_BackStage_Story, Story_Mini_Top, Story_Mini_Story,
        Story_CrossBackStage, Story_Event_Top, Story_Event_Story, Story_Game, Story_Game_Load, Story_Movie_Top,
        Story_Movie_Game, Story_Staffroll,
        Acting_Main, Acting_Week, Acting_Event, Acting_Digest_Top, Acting_Digest_Game, Acting_Etude_Game,
        Acting_Outing_Game, Acting_Lesson_Top, Acting_Lesson_Game, Acting_Lesson_Story, Acting_Performance_Top,
        Acting_Performance_Game, Acting_OutingMap,
        Member_Top, Member_Unit_Lesson, Member_Unit_Digest, Member_Unit_Battle, Member_Unit_Fan, Member_Practice,
        Member_Evolution, Member_Training, Member_Leave, Member_MemberList, Member_Viewer, Member_Game, Member_Storage,
        Scout_StartDash, Scout_Premium, Scout_Event, Scout_Friend, Scout_Continuity, Scout_Choice, Scout_Revival,
        Scout_Game, Scout_Top,
        Arbeit_Top, Arbeit_Game,
        Menu_Top, Menu_Shop_Top, Menu_Shop_Buy, Menu_Shop_RecoveryLP, Menu_Shop_RecoverySP, Menu_Shop_Limit,
        Menu_Shop_Payment_Get, Menu_Shop_Payment_Use, Menu_Profile_User, Menu_Profile_State, Menu_Item_Param,
        Menu_Item_Consume, Menu_Item_Training, Menu_Item_Other, Menu_Degree, Menu_MemberAlbum, Menu_IllustAlbum,
        Menu_Jukebox, Menu_Support_Top, Menu_Support_ReadMe, Menu_Support_Policy, Menu_Support_Demand,
        Menu_Support_Contact, Menu_Option_Sound, Menu_Option_Environment, Menu_Option_Other, Menu_Help,
        Menu_Migration_Backup, Menu_Migration_Code, Menu_CacheClear, Menu_Title, Menu_Movie_Top, Menu_Movie_Game,
        /// <summary>
        /// A screen added after this one may belong to any area, as GetArea goes by the id in its
        /// row and not by its position here. Without a row, even HasScene would fail, since
        /// IsDefined accepts the value and the index is then out of range.
        /// </summary>
        Menu_Exchange, Menu_Voice_Chara, Menu_Voice_Voice,
    }
}
