/*
 * Holds the records for saving, reading and renaming decks. Battle, favorite, lesson and
 * performance decks each have a save call that takes an array of decks and answers with an array
 * of the matching user record. Get returns workspot and theater decks as well, but no favorite
 * decks. The slot layouts look alike but differ in which slots may be null and in main_deck_flag,
 * so one deck type cannot replace another.
 */
using Comm.Core.Api.GenericObjects.User;

namespace Comm.Core.Api.Deck.Battle.Request
{
    [Message] public partial class Main { public DeckBattle.DeckBattleObject[]? deck_battle; }
}

namespace Comm.Core.Api.Deck.Battle.Request.DeckBattle
{
    [Message]
    public partial class DeckBattleObject
    {
        public int deck_no;
        /// <summary>
        /// The slots are separate members and not an array, so code that walks through a deck has
        /// to name each one and handle null.
        /// </summary>
        public long? card_no_1, card_no_2, card_no_3, card_no_4, card_no_5;
        /// <summary>
        /// In the array form this is the seventh value, behind deck_no and five slots; declaring it
        /// next to deck_no would move the slots.
        /// </summary>
        public int main_deck_flag;
    }
}

namespace Comm.Core.Api.Deck.Battle.Response
{
    [Message] public partial class Main { public UDeckBattleObject[]? u_deck_battle; }
}

namespace Comm.Core.Api.Deck.Favorite.Request
{
    [Message] public partial class Main { public DeckFavorite.DeckFavoriteObject[]? deck_favorite; }
}

namespace Comm.Core.Api.Deck.Favorite.Request.DeckFavorite
{
    [Message]
    public partial class DeckFavoriteObject
    {
        public int deck_no;
        /// <summary>
        /// Unlike in the other deck requests, these five are not nullable, so a slot left unset
        /// holds 0 and not null.
        /// </summary>
        public long card_no_1, card_no_2, card_no_3, card_no_4, card_no_5;
        /// <summary>
        /// The sixth slot belongs to favorite decks alone among these requests, and may be null.
        /// </summary>
        public long? card_no_6;
    }
}

namespace Comm.Core.Api.Deck.Favorite.Response
{
    [Message] public partial class Main { public UDeckFavoriteObject[]? u_deck_favorite; }
}

namespace Comm.Core.Api.Deck.Get.Response
{
    [Message]
    public partial class Main
    {
        public UDeckPerformanceObject[]? u_deck_performance;
        public UDeckLessonObject[]? u_deck_lesson;
        public UDeckBattleObject[]? u_deck_battle;
        public UDeckWorkspotObject[]? u_deck_workspot;
        public UDeckTheaterObject[]? u_deck_theater;
    }
}

namespace Comm.Core.Api.Deck.Lesson.Request
{
    [Message] public partial class Main { public DeckLesson.DeckLessonObject[]? deck_lesson; }
}

namespace Comm.Core.Api.Deck.Lesson.Request.DeckLesson
{
    [Message]
    public partial class DeckLessonObject
    {
        public int deck_no;
        public long? card_no_1, card_no_2, card_no_3, card_no_4, card_no_5;
        public int main_deck_flag;
    }
}

namespace Comm.Core.Api.Deck.Lesson.Response
{
    [Message] public partial class Main { public UDeckLessonObject[]? u_deck_lesson; }
}

namespace Comm.Core.Api.Deck.Namechange.Request
{
    [Message] public partial class Main { public int deck_type, deck_no; public string? deck_name; }
}

namespace Comm.Core.Api.Deck.Namechange.Response
{
    [Message]
    public partial class Main
    {
        /// <summary>
        /// Nothing in the types ties the filled array to the deck_type of the request, so check
        /// each one for null.
        /// </summary>
        public UDeckLessonObject[]? u_deck_lesson;
        public UDeckPerformanceObject[]? u_deck_performance;
        public UDeckBattleObject[]? u_deck_battle;
        public UDeckFavoriteObject[]? u_deck_favorite;
    }
}

namespace Comm.Core.Api.Deck.Performance.Request
{
    [Message] public partial class Main { public DeckPerformance.DeckPerformanceObject[]? deck_performance; }
}

namespace Comm.Core.Api.Deck.Performance.Request.DeckPerformance
{
    [Message]
    public partial class DeckPerformanceObject
    {
        public int deck_no;
        /// <summary>
        /// Performance decks end with the slots and have no main_deck_flag.
        /// </summary>
        public long? card_no_1, card_no_2, card_no_3, card_no_4, card_no_5;
    }
}

namespace Comm.Core.Api.Deck.Performance.Response
{
    [Message] public partial class Main { public UDeckPerformanceObject[]? u_deck_performance; }
}
