using Comm.Core.Api.GenericObjects.Others;
using Comm.Core.Api.GenericObjects.User;

namespace Comm.Core.Api.Etude.Retire.Request
{
    [Message] public partial class Main { public int program_id, etude_id; }
}

namespace Comm.Core.Api.Etude.Retire.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Etude.Start.Request
{
    [Message]
    public partial class Main
    {
        public int program_id, etude_id, use_sp;
        public long get_gauge_point; // the points that the cast has reached
        public int used_deck_no;
        public UDeckPerformanceObject[]? u_deck_performance;
        public uint support_friend_id;
        public int card_id;
    }
}

namespace Comm.Core.Api.Etude.Start.Response
{
    [Message]
    public partial class Main
    {
        public int injustice_flag; // whether the points of the request were wrong
        public ItemEventInfoRootObject? etude_first_clear;
        public ItemSaveInfoObject? item_save_info;
        public UDeckPerformanceObject[]? u_deck_performance;
        public ItemEventInfoRootObject? event_point_achievement; // the rewards for event points
        public int[]? over_act_list; // the points needed for each kind of great victory
        public string? over_act_coefficient; // the factor that a great victory brings
        public int? boost_event_point; // the event points for favoured cards
        public int tipping_flag; // whether the audience tips
        public int[]? tipping_chara_icon_list; // the cards that decide the tips
    }
}
