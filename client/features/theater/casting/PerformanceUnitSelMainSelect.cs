namespace Quorel.Features.Theater.Casting;

/// <summary>The six mirrors with the cast, and how many of the actors played their roles on the first night.</summary>
public sealed class PerformanceUnitSelMainSelect : Component
{
    /// <summary>Seconds between the changes of two mirrors when several actors change at once.</summary>
    const float MirrorDelay = 0.08f;

    [Authored] PerformanceUnitSelMainSelectIcon[] m_mirrors = [];
    [Authored] Label m_originalActorCount = null!;
    [Authored] SceneObject m_originalCastSign = null!;

    static PerformanceUnitSelManager CurrentPlay => PerformanceUnitSelManager.Instance!;

    /// <summary>The mirror that was tapped last.</summary>
    public int SelectIdx { get; private set; }

    /// <summary>Whether every role has an actor.</summary>
    public bool IsEnableStart => m_mirrors.All(static mirror => mirror.CardId > 0);

    public void Create(Action clickEvent)
    {
        for (int i = 0; i < m_mirrors.Length; i++)
        {
            int idx = i;
            m_mirrors[i].Create(CurrentPlay.castingPlateList[i], CurrentPlay.RoleOf(i), () =>
            {
                SelectIdx = idx;
                clickEvent();
            });
            m_mirrors[i].Change(UserDeck.GetCardId(i), CurrentPlay.IsOriginalActor(i, UserDeck.GetCardId(i)));
        }
        ShowOriginalActorCount();
    }

    /// <param name="delay">Seconds until the face changes.</param>
    public void Change(int idx, int cardId, float delay = 0)
    {
        UserDeck.Change(idx, cardId);
        m_mirrors[idx].Change(cardId, CurrentPlay.IsOriginalActor(idx, cardId), delay);
        ShowOriginalActorCount();
    }

    /// <summary>
    /// Gives the roles to the actors who played them on the first night, as far as the player has them. An actor who
    /// leaves another role for that is replaced there by the one whose place he takes. All other roles stay.
    /// </summary>
    /// <returns>Whether the player has any of these actors. If not, all mirrors shake.</returns>
    public bool TakeOriginalCast()
    {
        var originalCards = CurrentPlay.GetOriCastUserCardIdList();
        var previousCast = UserDeck.GetDeckToList();
        List<int> newCast = [.. previousCast];
        foreach (var (role, originalCard) in originalCards.Take(newCast.Count).Index())
        {
            if (originalCard <= 0) continue;
            int? originalActor = FindActorId(originalCard);
            if (FindActorId(newCast[role]) == originalActor) newCast[role] = UICardIcon.NoNumber;
            for (int otherRole = 0; otherRole < newCast.Count; otherRole++)
                if (FindActorId(newCast[otherRole]) == originalActor)
                {
                    newCast[otherRole] = newCast[role];
                    newCast[role] = UICardIcon.NoNumber;
                }
            newCast[role] = originalCard;
        }
        for (int role = 0; role < newCast.Count; role++)
        {
            bool showsChange = newCast[role] != previousCast[role] || CurrentPlay.IsOriginalActor(role, newCast[role]);
            if (showsChange) Change(role, newCast[role], delay: role * MirrorDelay);
        }
        bool hasOriginalActors = originalCards.Exists(static card => card > 0);
        if (!hasOriginalActors) PlayMovement("No"); // the mirrors shake like heads
        return hasOriginalActors;
    }

    static int? FindActorId(int cardId) => SysMaster.GetCardObject(cardId)?.chara_id;

    public void PlayMovement(string state)
    {
        foreach (var mirror in m_mirrors) mirror.PlayMovement(state);
    }

    /// <summary>Turns all bulbs off, and on again together.</summary>
    public IEnumerator Blink()
    {
        foreach (var mirror in m_mirrors) mirror.SwitchBulbs(isOn: false);
        yield return Wait.Seconds(0.15f);
        foreach (var mirror in m_mirrors) mirror.SwitchBulbs(isOn: true);
    }

    void ShowOriginalActorCount()
    {
        int originalRoleCount = CurrentPlay.GetOriCastCnt();
        int originalActorCount = m_mirrors.Where((mirror, i) => CurrentPlay.IsOriginalActor(i, mirror.CardId)).Count();
        m_originalActorCount.Object.Active = originalRoleCount > 0;
        m_originalActorCount.Text = Sh_FormalCount.Text(originalActorCount, originalRoleCount);
        bool isOriginalCast = CurrentPlay.IsAllFormal([.. m_mirrors.Select(static mirror => mirror.CardId)]);
        if (isOriginalCast == m_originalCastSign.Active) return;
        m_originalCastSign.Active = isOriginalCast;
        PlayMovement(isOriginalCast ? "Breathe" : "On");
    }

    /// <summary>
    /// The cast in the player's own data, where the next visit finds it and the start of a play takes it from.
    /// </summary>
    public static class UserDeck
    {
        public const int RoleCount = 6;

        static UDeckTheaterObject GetDeck()
        {
            if (SysUser.User.u_deck_theater is not [{ }, ..])
                SysUser.User.u_deck_theater = [new() { deck_no = 1, deck_name = "" }];
            return SysUser.User.u_deck_theater[0];
        }

        /// <summary>The cards in the order of the roles; <see cref="UICardIcon.NoNumber"/> for an empty role.</summary>
        public static List<int> GetDeckToList()
        {
            var deck = GetDeck();
            int?[] cards =
                [deck.card_id_1, deck.card_id_2, deck.card_id_3, deck.card_id_4, deck.card_id_5, deck.card_id_6];
            return [.. cards.Select(static card => card is > 0 and int id ? id : UICardIcon.NoNumber)];
        }

        public static int GetCardId(int idx) => GetDeckToList()[idx];

        public static void Change(int idx, int cardId)
        {
            var deck = GetDeck();
            switch (idx)
            {
                case 0: deck.card_id_1 = cardId; break;
                case 1: deck.card_id_2 = cardId; break;
                case 2: deck.card_id_3 = cardId; break;
                case 3: deck.card_id_4 = cardId; break;
                case 4: deck.card_id_5 = cardId; break;
                case 5: deck.card_id_6 = cardId; break;
            }
        }
    }
}
