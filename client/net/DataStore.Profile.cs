/*
 * Copies single profile fields from the answers of a few calls into the player data that the store
 * holds. The answer's type selects the fields, and its user part must be present; null or any
 * other answer changes no field. Names and the introduction pass through the word filter first, as
 * in MergeUserData.
 */
namespace Quorel.Net;

// Single values of the player's profile, which a few answers carry.
public sealed partial class DataStore
{
    internal void MergeProfile(IMessage? answer)
    {
        // Reading userData creates the record if there is none, for instance after
        // InitForUserChange.
        var user = userData;
        switch (answer)
        {
            case Api.Player.Update.Response.Main { user: { } profile }:
                // A null result keeps the stored value; an empty one, not being null, replaces it.
                user.player_name = RemoveBannedWords(profile.player_name) ?? user.player_name;
                user.heroine_name = RemoveBannedWords(profile.heroine_name) ?? user.heroine_name;
                user.self_introduction = RemoveBannedWords(profile.self_introduction) ?? user.self_introduction;
                user.birthday = profile.birthday ?? user.birthday;
                break;
            case Api.Title.Equipment.Response.Main { user: { } titles }:
                // Without a fallback, both titles take whatever the answer holds.
                user.title_id = titles.title_id;
                user.title_id2 = titles.title_id2;
                break;
            case Api.Transfer.Change.Response.Main { user: { } transfer }:
                user.transfer_code = transfer.transfer_code;
                break;
            case Api.Transfer.Snschange.Response.Main { user: { } login }:
                user.open_id_state = login.open_id_state;
                break;
            case Api.Transfer.Snscancel.Response.Main { user: { } login }:
                user.open_id_state = login.open_id_state;
                break;
            case Api.Tutorial.Progress.Response.Main { user: { } tutorial }:
                user.main_tutorial_id = tutorial.main_tutorial_id;
                user.scene_tutorial_id = tutorial.scene_tutorial_id;
                break;
            case Api.Story.Main.Response.Main { user: { } story }:
                // Unlike the tutorial values above, a null here keeps the stored progress.
                user.clear_section_id = story.clear_section_id ?? user.clear_section_id;
                break;
        }
    }

    /// <summary>Removes banned words from a name or an introduction, even if it comes from the server.</summary>
    static string? RemoveBannedWords(string? text) =>
        GreatWallFilter.Instance is { } filter ? filter.ReplaceFilterWord(text) : text;
}
