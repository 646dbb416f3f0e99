namespace Quorel.Rules;

/// <summary>The points that a unit is expected to earn in a show. Client and server compute them alike.</summary>
public static class ShowEstimate
{
    /// <summary>The factor for a show's points by the SP that were spent, from 0 to 5.</summary>
    public static readonly IReadOnlyList<int> PointFactorsBySp = [0, 1, 3, 5, 8, 10];

    /// <summary>The bonus for each of the six actors whose season is the show's.</summary>
    public const double TeamBonus = 0.025;

    /// <summary>The share that counts of the values of the ten best cards outside the cast.</summary>
    public const double SupportShare = 0.3;
    public const int SupportingCardCount = 10, LinkSkillCount = 3;

    /// <param name="MemberValue">The values of the five cards and the guest in the show's attribute, added up.</param>
    /// <param name="CardsOfSeasonCount">How many of these six cards are of the show's season; 0 at a vote.</param>
    /// <param name="LeadFactor">The factor of the lead's skill, <paramref name="GuestFactor"/> that of the guest's,
    /// <paramref name="LinkFactor"/> that of all link skills.</param>
    public readonly record struct CalculationValue(double MemberValue, int CardsOfSeasonCount,
        double LeadFactor, double GuestFactor, double LinkFactor, double SupportValue)
    {
        public double TeamFactor => 1 + TeamBonus * CardsOfSeasonCount;
        public double SkillFactor => LeadFactor * GuestFactor * LinkFactor;

        /// <summary>The points of a show or an outing for 1 SP.</summary>
        public long ShowPoints =>
            (long)Math.Floor(MemberValue * TeamFactor * SkillFactor + SupportValue * SupportShare);

        /// <summary>
        /// The points of a duel for 1 SP, and those that the ad-libs of the lead and the guest add if they succeed.
        /// </summary>
        public (long Points, long LeadAdLib, long GuestAdLib) DuelPoints
        {
            get
            {
                double memberPoints = MemberValue * LinkFactor;
                long points = (long)Math.Floor(memberPoints + SupportValue * SupportShare);
                return (points, ComputeAdLibPoints(LeadFactor), ComputeAdLibPoints(GuestFactor));

                long ComputeAdLibPoints(double factor)
                {
                    if (factor <= 0) return 0;
                    return Math.Max(0, (long)Math.Floor(memberPoints * factor - memberPoints));
                }
            }
        }
    }

    public static bool IsOfTeam(int charaTeam, int showTeam) => LessonRules.Season(charaTeam) == showTeam;
}
