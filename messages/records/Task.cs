/*
 * Holds the requests and responses for collecting the rewards of daily, weekly, limited and rookie
 * tasks. The first three take a list of task ids, so one request can collect several, and the
 * responses list the gains beside the player's records. Inside Comm.Core.Api the bare name Task
 * means this namespace, so the Task type of .NET needs its full name or an alias there.
 */
using Comm.Core.Api.GenericObjects.Others;

namespace Comm.Core.Api.Task.Daily.Request
{
    [Message] public partial class Main { public int[]? task_daily_id_list; }
}

namespace Comm.Core.Api.Task.Daily.Response
{
    [Message]
    public partial class Main
    {
        public ItemSaveInfoObject? item_save_info;
        public ItemEventInfoRootObject? task_daily_achievement;
    }
}

namespace Comm.Core.Api.Task.Limited.Request
{
    [Message] public partial class Main { public int[]? task_limited_id_list; }
}

namespace Comm.Core.Api.Task.Limited.Response
{
    [Message]
    public partial class Main
    {
        public ItemSaveInfoObject? item_save_info;
        public ItemEventInfoRootObject? task_limited_achievement;
    }
}

namespace Comm.Core.Api.Task.Rookie.Response
{
    [Message]
    public partial class Main
    {
        /// <summary>
        /// Also a member of UserObject but not of ItemSaveInfoObject, so it has to be copied to the
        /// player separately.
        /// </summary>
        public int task_rookie_banner_type;
        public ItemSaveInfoObject? item_save_info;
        public ItemEventInfoRootObject? task_rookie_achievement, task_rookie_all_achievement;
    }
}

namespace Comm.Core.Api.Task.Weekly.Request
{
    [Message] public partial class Main { public int[]? task_weekly_id_list; }
}

namespace Comm.Core.Api.Task.Weekly.Response
{
    [Message]
    public partial class Main
    {
        public ItemSaveInfoObject? item_save_info;
        public ItemEventInfoRootObject? task_weekly_achievement;
    }
}
