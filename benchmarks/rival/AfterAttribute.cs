/// <summary>
/// Attaches a member's name to a field, to be read through Member.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class AfterAttribute(string member) : Attribute
{
    public string Member => member;
}
