/*
 * Gives areas and screens the fixed numbers by which data names them. GetArea needs only the low
 * ten bits of an id and finds them in s_areaIds, while GetScreen and IsScreen compare the whole id
 * with the rows of s_rows. An id with a known area but an unknown place therefore still has an
 * area, though GetScreen falls back to Free for it. The compiler copies constants into the code
 * that uses them, so after a change of value, code compiled earlier and data written earlier still
 * hold the old number.
 */
namespace Quorel.Core;

/// <remarks>
/// A screen id is made of numbers of 10 bits, the lowest first: the area's id, then the place in the area's menu tree,
/// one number a level.
/// </remarks>
public static partial class AppScreen
{
    /// <summary>
    /// An area's id is its AreaType value plus one: Mypage has the value 5 and the id 6. Zero thus
    /// names no area, and GetArea answers Free for it.
    /// </summary>
    public const ulong AreaId_None = 1, AreaId_Free = 2, AreaId_DownloadShort = 3, AreaId_DownloadLong = 4,
        AreaId_Title = 5, AreaId_Mypage = 6, AreaId_Story = 7, AreaId_Acting = 8, AreaId_Member = 9, AreaId_Scout = 10,
        AreaId_Friend = 11, AreaId_Arbeit = 12, AreaId_Menu = 13;

    /// <summary>
    /// GetArea casts the index found here to AreaType: 1030 &amp; 1023 is 6, which stands at index
    /// 5, Mypage. Order and length must therefore match that enum.
    /// </summary>
    static readonly ulong[] s_areaIds =
    [
        AreaId_None, AreaId_Free, AreaId_DownloadShort, AreaId_DownloadLong, AreaId_Title, AreaId_Mypage, AreaId_Story,
        AreaId_Acting, AreaId_Member, AreaId_Scout, AreaId_Friend, AreaId_Arbeit, AreaId_Menu,
    ];

    /// <summary>The ids of the areas, in the order of <see cref="AreaType"/>.</summary>
    public static IReadOnlyList<ulong> AreaIds => s_areaIds;

    /// <summary>
    /// Area 1, place 1: 1 + 1 * 1024. The number of the next level counts 1048576, and the one
    /// after it 1073741824.
    /// </summary>
    public const ulong ScreenId_None_Top = 1025;
    public const ulong ScreenId_None_Debug = 2049;
    /// <summary>
    /// The area has no menu tree, so the screen's id equals the area's id. DownloadLong is built
    /// the same way.
    /// </summary>
    public const ulong ScreenId_Free = 2;
    public const ulong ScreenId_DownloadShort_Top = 1027;
    public const ulong ScreenId_DownloadShort_Wait = 2051;
    public const ulong ScreenId_DownloadLong = 4;
    public const ulong ScreenId_Title_Top = 1029;
    public const ulong ScreenId_Title_Migration = 11269;
    public const ulong ScreenId_Title_CacheClear = 12293;
    public const ulong ScreenId_Title_Twitter = 13317;
    public const ulong ScreenId_Title_Support = 14341;
    /// <summary>
    /// Three levels: 5 + 15 * 1024 + 1 * 1048576. Movie_Game differs only in the last number, 11
    /// instead of 1.
    /// </summary>
    public const ulong ScreenId_Title_Movie_Top = 1063941;
    public const ulong ScreenId_Title_Movie_Game = 11549701;
    public const ulong ScreenId_Title_LoginBonus = 21509;
    public const ulong ScreenId_Mypage_Top = 1030;
    /// <summary>
    /// The friend screens lie under Mypage: 1059846 &amp; 1023 is 6, so GetArea returns Mypage for
    /// them and not Friend. No screen id below uses AreaId_Friend.
    /// </summary>
    public const ulong ScreenId_Mypage_Friend_List = 1059846;
    public const ulong ScreenId_Mypage_Friend_Search = 2108422;
    public const ulong ScreenId_Mypage_Friend_Request = 3156998;
    public const ulong ScreenId_Mypage_Friend_Approval = 4205574;
    public const ulong ScreenId_Mypage_Friend_Chat = 5254150;
    public const ulong ScreenId_Mypage_Mission_Daily = 1070086;
    public const ulong ScreenId_Mypage_Mission_Weekly = 2118662;
    public const ulong ScreenId_Mypage_Mission_Event = 3167238;
    public const ulong ScreenId_Mypage_Mission_Rookie = 4215814;
    public const ulong ScreenId_Mypage_Pressent_List = 1080326;
    public const ulong ScreenId_Mypage_Pressent_History = 2128902;
    public const ulong ScreenId_Mypage_EventTop = 41990;
    /// <summary>
    /// Place 91, listed before place 51. Ids are compared only for equality, so neither gaps nor
    /// the order of the numbers matter.
    /// </summary>
    public const ulong ScreenId_Mypage_EventTopCamp = 93190;
    public const ulong ScreenId_Mypage_EventRanking = 52230;
    public const ulong ScreenId_Mypage_EventGacha = 62470;
    public const ulong ScreenId_Mypage_EventVoteChrSelect = 72710;
    public const ulong ScreenId_Mypage_EventVoteChrMain = 82950;
    public const ulong ScreenId_Mypage_RevivalEventSelect = 103430;
    public const ulong ScreenId_Story_Main_Top = 1049607;
    public const ulong ScreenId_Story_Main_Story = 2098183;
    public const ulong ScreenId_Story_BackStage_Top = 1050631;
    public const ulong ScreenId_Story_BackStage_Story = 2099207;
    public const ulong ScreenId_Story_Mini_Top = 1051655;
    public const ulong ScreenId_Story_Mini_Story = 2100231;
    public const ulong ScreenId_Story_CrossBackStage = 4103;
    public const ulong ScreenId_Story_Event_Top = 1053703;
    public const ulong ScreenId_Story_Event_Story = 2102279;
    public const ulong ScreenId_Story_Game = 11271;
    /// <summary>
    /// A child of Story_Game, which is a screen itself: 11271 + 1 * 1048576. An id can thus be a
    /// whole screen and also the lower part of another, so compare all of it.
    /// </summary>
    public const ulong ScreenId_Story_Game_Load = 1059847;
    public const ulong ScreenId_Story_Movie_Top = 1070087;
    public const ulong ScreenId_Story_Movie_Game = 11555847;
    public const ulong ScreenId_Story_Staffroll = 31751;
    public const ulong ScreenId_Acting_Main = 1032;
    public const ulong ScreenId_Acting_Week = 2056;
    public const ulong ScreenId_Acting_Event = 3080;
    public const ulong ScreenId_Acting_Digest_Top = 1059848;
    public const ulong ScreenId_Acting_Digest_Game = 11545608;
    /// <summary>
    /// The last number here is 1, but 11 in Digest_Game, so it can't be used to recognise a game
    /// screen.
    /// </summary>
    public const ulong ScreenId_Acting_Etude_Game = 1060872;
    public const ulong ScreenId_Acting_Outing_Game = 1061896;
    public const ulong ScreenId_Acting_Lesson_Top = 1070088;
    public const ulong ScreenId_Acting_Lesson_Game = 11555848;
    public const ulong ScreenId_Acting_Lesson_Story = 22041608;
    public const ulong ScreenId_Acting_Performance_Top = 1080328;
    public const ulong ScreenId_Acting_Performance_Game = 11566088;
    public const ulong ScreenId_Acting_OutingMap = 41992;
    public const ulong ScreenId_Member_Top = 1033;
    /// <summary>
    /// The four unit screens share place 11 and differ in the third number: 1, 11, 21 and 31.
    /// </summary>
    public const ulong ScreenId_Member_Unit_Lesson = 1059849;
    public const ulong ScreenId_Member_Unit_Digest = 11545609;
    public const ulong ScreenId_Member_Unit_Battle = 22031369;
    public const ulong ScreenId_Member_Unit_Fan = 32517129;
    public const ulong ScreenId_Member_Practice = 21513;
    public const ulong ScreenId_Member_Evolution = 31753;
    public const ulong ScreenId_Member_Training = 41993;
    public const ulong ScreenId_Member_Leave = 52233;
    public const ulong ScreenId_Member_MemberList = 62473;
    public const ulong ScreenId_Member_Viewer = 72713;
    public const ulong ScreenId_Member_Game = 82953;
    public const ulong ScreenId_Member_Storage = 93193;
    public const ulong ScreenId_Scout_StartDash = 1034;
    public const ulong ScreenId_Scout_Premium = 2058;
    public const ulong ScreenId_Scout_Event = 3082;
    public const ulong ScreenId_Scout_Friend = 4106;
    public const ulong ScreenId_Scout_Continuity = 5130;
    public const ulong ScreenId_Scout_Choice = 6154;
    public const ulong ScreenId_Scout_Revival = 7178;
    public const ulong ScreenId_Scout_Game = 11274;
    /// <summary>
    /// The top screen is place 21 here, as place 1 is StartDash. Adding 1024 to an area's id
    /// therefore doesn't reliably give its top screen.
    /// </summary>
    public const ulong ScreenId_Scout_Top = 21514;
    public const ulong ScreenId_Arbeit_Top = 1036;
    public const ulong ScreenId_Arbeit_Game = 11276;
    public const ulong ScreenId_Menu_Top = 1037;
    public const ulong ScreenId_Menu_Shop_Top = 1059853;
    public const ulong ScreenId_Menu_Shop_Buy = 2108429;
    public const ulong ScreenId_Menu_Shop_RecoveryLP = 3157005;
    public const ulong ScreenId_Menu_Shop_RecoverySP = 4205581;
    public const ulong ScreenId_Menu_Shop_Limit = 5254157;
    /// <summary>
    /// Four levels: 13 + 11 * 1024 + 11 * 1048576 + 1 * 1073741824.
    /// </summary>
    public const ulong ScreenId_Menu_Shop_Payment_Get = 1085287437;
    /// <summary>
    /// The fourth number is 2, which takes the id past int.MaxValue, 2147483647. Code that carries
    /// ids must not narrow them to int.
    /// </summary>
    public const ulong ScreenId_Menu_Shop_Payment_Use = 2159029261;
    public const ulong ScreenId_Menu_Profile_User = 1070093;
    public const ulong ScreenId_Menu_Profile_State = 2118669;
    public const ulong ScreenId_Menu_Item_Param = 1080333;
    public const ulong ScreenId_Menu_Item_Consume = 2128909;
    public const ulong ScreenId_Menu_Item_Training = 3177485;
    public const ulong ScreenId_Menu_Item_Other = 4226061;
    public const ulong ScreenId_Menu_Degree = 41997;
    public const ulong ScreenId_Menu_MemberAlbum = 52237;
    public const ulong ScreenId_Menu_IllustAlbum = 62477;
    public const ulong ScreenId_Menu_Jukebox = 72717;
    public const ulong ScreenId_Menu_Support_Top = 1131533;
    public const ulong ScreenId_Menu_Support_ReadMe = 2180109;
    public const ulong ScreenId_Menu_Support_Policy = 3228685;
    public const ulong ScreenId_Menu_Support_Demand = 4277261;
    public const ulong ScreenId_Menu_Support_Contact = 5325837;
    public const ulong ScreenId_Menu_Option_Sound = 1141773;
    public const ulong ScreenId_Menu_Option_Environment = 11627533;
    public const ulong ScreenId_Menu_Option_Other = 22113293;
    public const ulong ScreenId_Menu_Help = 103437;
    public const ulong ScreenId_Menu_Migration_Backup = 1162253;
    public const ulong ScreenId_Menu_Migration_Code = 2210829;
    public const ulong ScreenId_Menu_CacheClear = 123917;
    public const ulong ScreenId_Menu_Title = 134157;
    public const ulong ScreenId_Menu_Movie_Top = 1192973;
    public const ulong ScreenId_Menu_Movie_Game = 11678733;
    public const ulong ScreenId_Menu_Exchange = 154637;
    public const ulong ScreenId_Menu_Voice_Chara = 1213453;
    /// <summary>
    /// 13 + 161 * 1024 + 11 * 1048576. Keep a new id different from all others: GetScreen returns
    /// the first row that matches, so a second screen with the same id would not be found.
    /// </summary>
    public const ulong ScreenId_Menu_Voice_Voice = 11699213;
}
