/*
 * Holds the requests and responses for revived events: selecting one, setting the levels of its
 * shows and recording its tutorial. Each request names the event by the pair event_revival_id and
 * event_id, which UEventRevivalSelectObject repeats. Each response has item_save_info alone, so
 * the new state is read from there.
 */
using Comm.Core.Api.GenericObjects.Others;

namespace Comm.Core.Api.Revival.Performancelevel.Request
{
    [Message]
    public partial class Main
    {
        public int event_revival_id, event_id;
        /// <summary>
        /// One row for each show with its level, so several shows can be set in one request.
        /// </summary>
        public PerformanceLevelList.PerformanceLevelListObject[]? performance_level_list;
    }
}

namespace Comm.Core.Api.Revival.Performancelevel.Request.PerformanceLevelList
{
    [Message] public partial class PerformanceLevelListObject { public int performance_id, performance_level; }
}

namespace Comm.Core.Api.Revival.Performancelevel.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Revival.Select.Request
{
    [Message] public partial class Main { public int event_revival_id, event_id; }
}

namespace Comm.Core.Api.Revival.Select.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Revival.Tutorial.Request
{
    [Message] public partial class Main { public int event_revival_id, event_id; }
}

namespace Comm.Core.Api.Revival.Tutorial.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}
