namespace Kobura.Server.Web;

/// <summary>Who may ask for an action. Without it: every player.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AllowAttribute(Who who) : Attribute
{
    public Who Who => who;
}

public enum Who
{
    /// <summary>Anyone, without a device identifier.</summary>
    Anyone,

    /// <summary>A device that may have no account yet.</summary>
    Device,

    Player,

    /// <summary>
    /// A player whose device isn't new to the account: for what can't be taken back, such as spending. Who came in with the password may not be the
    /// owner, who reads of them and has time to choose another one.
    /// </summary>
    Owner,

    /// <summary>Like all below, an <see cref="Owner"/> too.</summary>
    Moderator,
    Admin,
}
