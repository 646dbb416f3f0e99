/*
 * Carries the messages for shifts at a workspot: Deck sends two card numbers and gets workspots
 * back, Start answers with a hash, and End returns that hash with what the shift brought, so a
 * Start has to come before its End.
 */
using Comm.Core.Api.GenericObjects.Others;
using Comm.Core.Api.GenericObjects.User;

namespace Comm.Core.Api.Work.Deck.Request
{
    [Message] public partial class Main { public long card_no_1, card_no_2; }
}

namespace Comm.Core.Api.Work.Deck.Response
{
    [Message] public partial class Main { public UDeckWorkspotObject[]? u_deck_workspot; }
}

namespace Comm.Core.Api.Work.End.Request
{
    [Message]
    public partial class Main
    {
        public string? hash; // a code of the open shift
        /// <summary>
        /// The coins and items are what the player claims, which the response judges in
        /// injustice_flag.
        /// </summary>
        public int workarea_id, workspot_id, get_coin, get_item_count;
    }
}

namespace Comm.Core.Api.Work.End.Response
{
    [Message]
    public partial class Main
    {
        public int injustice_flag; // whether the player claims more than the shift can bring
        public ItemEventInfoRootObject? work_first_clear, work_clear;
        public ItemSaveInfoObject? item_save_info;
        public UWorkspotCharaObject[]? u_workspot_chara;
    }
}

namespace Comm.Core.Api.Work.Start.Request
{
    [Message] public partial class Main { public int workarea_id, workspot_id; }
}

namespace Comm.Core.Api.Work.Start.Response
{
    [Message] public partial class Main { public string? hash; }
}
