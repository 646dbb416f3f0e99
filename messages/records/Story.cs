/*
 * Holds the requests and responses for reading main, event, backstage, camp and cross stories, and
 * for opening an event episode. A request names the story by its ids, and each reading returns
 * story_first_read with the gained items and item_save_info with the player's records. Opening an
 * event episode returns the records only.
 */
using Comm.Core.Api.GenericObjects.Others;
using Comm.Core.Api.GenericObjects.User;

namespace Comm.Core.Api.Story.Backstage.Request
{
    [Message] public partial class Main { public int backstage_id, backstage_episode_id; }
}

namespace Comm.Core.Api.Story.Backstage.Response
{
    [Message]
    public partial class Main
    {
        /// <summary>
        /// Can be null, so a reader has to allow for an episode that brings no items.
        /// </summary>
        public ItemEventInfoRootObject? story_first_read;
        public ItemSaveInfoObject? item_save_info;
    }
}

namespace Comm.Core.Api.Story.Campbackstage.Request
{
    [Message] public partial class Main { public int camp_backstage_id; }
}

namespace Comm.Core.Api.Story.Campbackstage.Response
{
    [Message]
    public partial class Main
    {
        public ItemEventInfoRootObject? story_first_read;
        public ItemSaveInfoObject? item_save_info;
    }
}

namespace Comm.Core.Api.Story.Crossbackstage.Request
{
    [Message] public partial class Main { public int cross_backstage_id; }
}

namespace Comm.Core.Api.Story.Crossbackstage.Response
{
    [Message]
    public partial class Main
    {
        public ItemEventInfoRootObject? story_first_read;
        public ItemSaveInfoObject? item_save_info;
    }
}

namespace Comm.Core.Api.Story.Event.Request
{
    [Message] public partial class Main { public int event_story_id, event_story_episode_id; }
}

namespace Comm.Core.Api.Story.Event.Response
{
    [Message]
    public partial class Main
    {
        public ItemEventInfoRootObject? story_first_read;
        public ItemSaveInfoObject? item_save_info;
        /// <summary>
        /// Sent beside the bundle because ItemSaveInfoObject has no member for album pictures, so
        /// it has to be applied on its own.
        /// </summary>
        public UIllustAlbumObject[]? u_illust_album;
    }
}

namespace Comm.Core.Api.Story.Eventopen.Request
{
    [Message] public partial class Main { public int event_story_id, event_story_episode_id; }
}

namespace Comm.Core.Api.Story.Eventopen.Response
{
    [Message] public partial class Main { public ItemSaveInfoObject? item_save_info; }
}

namespace Comm.Core.Api.Story.Main.Request
{
    [Message] public partial class Main { public int act_id, episode_id; }
}

namespace Comm.Core.Api.Story.Main.Response
{
    [Message]
    public partial class Main
    {
        public ItemEventInfoRootObject? story_first_read;
        public ItemSaveInfoObject? item_save_info;
        public UIllustAlbumObject[]? u_illust_album;
        /// <summary>
        /// The prefix matters: User.UserObject is the small record in the namespace below this one,
        /// while a bare UserObject would mean the full player record from GenericObjects.User. The
        /// small one has only clear_section_id, where null means that no value was sent.
        /// </summary>
        public User.UserObject? user;
    }
}

namespace Comm.Core.Api.Story.Main.Response.User
{
    [Message] public partial class UserObject { public int? clear_section_id; }
}
