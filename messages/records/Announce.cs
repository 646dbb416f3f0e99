/*
 * Sends a set of flags to the server and takes back an item record that may be null.
 */
using Comm.Core.Api.GenericObjects.Others;

namespace Comm.Core.Api.Announce.Down.Request
{
    [Message]
    public partial class Main
    {
        /// <summary>
        /// No flag is nullable, so one that is left unset goes out as 0.
        /// </summary>
        public int title_flag, task_rookie_flag, task_flag, event_finish_flag, event_reward_receipt_flag,
            review_tutorial_flag, story_open_flag, change_item_flag, rank_replace_flag;
    }
}

namespace Comm.Core.Api.Announce.Down.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}
