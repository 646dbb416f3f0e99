namespace Quorel.Core;

public sealed partial class AppSceneManager
{
    /// <summary>
    /// Returns the tables that a screen can't do without, and whether they still have to be asked for because no answer
    /// has brought them yet.
    /// </summary>
    static DataRequest.Request[] TablesOf(ScreenType screen)
    {
        if (ApiCommManager.Instance is not { DataStoreReader.userData: var user }) return [];
        DataRequest.Request intimacy = new(user.u_card_intimacy == null, enApiType.CardIntimacy),
            deck = new(user.u_deck_battle == null, enApiType.DeckGet);
        return screen switch
        {
            >= ScreenType.Acting_Main and <= ScreenType.Acting_Performance_Game =>
                [intimacy, deck, new(user.u_program_lesson == null, enApiType.LessonGet)],
            >= ScreenType.Member_Top and <= ScreenType.Member_Game => [intimacy, deck],
            ScreenType.Arbeit_Top or ScreenType.Arbeit_Game => [deck],
            ScreenType.Menu_Jukebox => [new(user.u_music == null, enApiType.MusicGet)],
            (>= ScreenType.Mypage_EventTop and <= ScreenType.Mypage_EventGacha) =>
                [new(user.u_event == null, enApiType.EventGet)],
            ScreenType.Menu_Title => [new(user.u_title == null, enApiType.TitleGet)],
            _ => [],
        };
    }
}
