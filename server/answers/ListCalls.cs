/*
 * Registers small handlers for lists and for marks on new entries. Many answers have an empty
 * body; where a table must be asked for by name, WithTable does so before it returns the body. The
 * handlers for reading set new_flag to 0 on the player's own rows, and those changed rows are
 * their whole effect.
 */
namespace Quorel.Server.Answers;

/// <summary>
/// Answers the calls that only hand out a list, or note that its new entries were seen. The tables themselves are put
/// into the answers by their names.
/// </summary>
static class ListCalls
{
    public static void AddTo(CallTable calls)
    {
        calls.Handle(Calls.BoxHistory, _ => new Api.Box.History.Response.Main());
        calls.Handle(Calls.CardAlbum, visit => WithTable(visit, "u_card_album", new Api.Card.Album.Response.Main()));
        calls.Handle(Calls.CardIntimacy, visit => WithTable(visit,
            "u_card_intimacy", new Api.Card.Intimacy.Response.Main()));
        calls.Handle(Calls.DeckGet, _ => new Api.Deck.Get.Response.Main());
        calls.Handle(Calls.EventGet, _ => new Api.Event.Get.Response.Main());
        calls.Handle(Calls.ExchangeGet, _ => new Api.Exchange.Get.Response.Main());
        calls.Handle(Calls.IllustalbumGet, _ => new Api.Illustalbum.Get.Response.Main());
        calls.Handle(Calls.LessonGet, visit => WithTable(visit,
            "u_program_lesson", new Api.Lesson.Get.Response.Main()));
        calls.Handle(Calls.MusicGet, _ => new Api.Music.Get.Response.Main());
        calls.Handle(Calls.ScoutHistory, _ => new Api.Scout.History.Response.Main());
        calls.Handle(Calls.TitleGet, _ => new Api.Title.Get.Response.Main());
        // The one list here that is worked out for the request and sent in the body itself.
        calls.Handle(Calls.ScoutChangelist, (visit, request) => new Api.Scout.Changelist.Response.Main
        {
            scout_card_id_list = ScoutCalls.CardsToChoose(visit, request.scout_id),
        });

        // This and the three handlers below go through the player's rows, not through the ids
        // sent, so ids he doesn't have are passed over. A missing table counts as empty, but the
        // request must bring a list.
        calls.Handle(Calls.VoiceRead, (visit, request) =>
        {
            foreach (var row in visit.User.u_voice ?? [])
                if (request.voice_id_list!.Contains(row.voice_id)) row.new_flag = 0;
            return new Api.Voice.Read.Response.Main();
        });
        calls.Handle(Calls.MusicRead, (visit, request) =>
        {
            foreach (var row in visit.User.u_music ?? [])
                if (request.music_id_list!.Contains(row.music_id)) row.new_flag = 0;
            return new Api.Music.Read.Response.Main();
        });
        // The ids in card_album_id_list are compared with card_id, so the client has to send the
        // ids of cards.
        calls.Handle(Calls.CardalbumRead, (visit, request) =>
        {
            foreach (var row in visit.User.u_card_album ?? [])
                if (request.card_album_id_list!.Contains(row.card_id)) row.new_flag = 0;
            return new Api.Cardalbum.Read.Response.Main();
        });
        calls.Handle(Calls.IllustalbumRead, (visit, request) =>
        {
            foreach (var row in visit.User.u_illust_album ?? [])
                if (request.illust_album_id_list!.Contains(row.illust_album_id)) row.new_flag = 0;
            return new Api.Illustalbum.Read.Response.Main();
        });
    }

    /// <summary>Sends a table of the player's data along with an answer.</summary>
    static Answer<TBody> WithTable<TBody>(Visit visit, string table, TBody body) where TBody : class
    {
        // Only marks the table for sending; the body stays as it was given.
        visit.Player.SendTable(table);
        return body;
    }
}
