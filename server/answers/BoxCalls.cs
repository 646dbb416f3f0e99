namespace Quorel.Server.Answers;

/// <summary>Answers the calls of the present box.</summary>
static class BoxCalls
{
    const int MaxHistoryRows = 100;

    public static void AddTo(CallTable calls)
    {
        calls.Handle(Calls.BoxList, visit =>
        {
            visit.FinishEvents(); // one may have ended since the player came in, and its page leads here
            var expiredPresents = RemoveExpiredPresents(visit);
            var notes = visit.Player.Notes;
            // New is what has come since the player last looked.
            foreach (var present in visit.User.u_box!) present.new_flag = present.box_no > notes.seen_box_no ? 1 : 0;
            notes.seen_box_no = notes.last_box_no;
            return new Api.Box.List.Response.Main { expired_list = expiredPresents };
        });
        calls.Handle(Calls.BoxGet, ReceivePresents);
    }

    /// <summary>Removes the presents that waited too long, and gives them for the answer.</summary>
    static BoxItemListObject[] RemoveExpiredPresents(Visit visit)
    {
        var oldPresents = (visit.User.u_box ??= []).Where(present => visit.IsPast(present.limit_date)).ToList();
        RemovePresents(visit, oldPresents);
        return [.. oldPresents.Select(ToListRow)];
    }

    static Answer<Api.Box.Get.Response.Main> ReceivePresents(Visit visit, Api.Box.Get.Request.Main request)
    {
        visit.FinishEvents(); // turns cheers in the box into posies when the vote has ended meanwhile
        var expiredPresents = RemoveExpiredPresents(visit);
        var takenPresents = new List<UBoxObject>();
        var leftPresents = new List<UBoxObject>();
        var emptiedPresents = new List<UBoxObject>();
        foreach (long no in (request.box_no_list ?? []).Distinct())
        {
            if (visit.User.u_box!.FirstOrDefault(present => present.box_no == no) is not { } present) continue;
            int takenCount = visit.Receive(present);
            if (takenCount > 0)
                takenPresents.Add(new()
                {
                    box_no = no, type = present.type, num = takenCount, option_id = present.option_id,
                    message = present.message
                });
            present.num -= takenCount;
            (present.num == 0 ? emptiedPresents : leftPresents).Add(present);
        }
        RemovePresents(visit, emptiedPresents);
        // Once the rewards of events and the sealed letters are taken, the home page must not announce them any more.
        if (!visit.HasPresentFrom("event_place")) visit.Announcements.event_finish_flag = 0;
        if (!visit.HasPresentFrom("letters")) visit.Announcements.change_item = null;
        visit.User.u_box_history = [.. takenPresents.Select(present => new UBoxHistoryObject
        {
            type = present.type, num = present.num, option_id = present.option_id, message = present.message,
            in_date = visit.NowText
        }), .. (visit.User.u_box_history ?? []).Take(MaxHistoryRows - takenPresents.Count)];
        return new Api.Box.Get.Response.Main
        {
            get_list = [.. takenPresents.Select(ToListRow)], failure_list = [.. leftPresents.Select(ToListRow)],
            expired_list = expiredPresents
        };
    }

    static void RemovePresents(Visit visit, List<UBoxObject> presents)
    {
        Rows.Remove(ref visit.User.u_box, presents.Contains);
        visit.Announcements.box_count = visit.User.u_box!.Length;
    }

    static BoxItemListObject ToListRow(UBoxObject present) =>
        new() { box_no = present.box_no, type = present.type, num = present.num, option_id = present.option_id };
}
