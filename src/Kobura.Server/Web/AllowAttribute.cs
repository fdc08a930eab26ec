namespace Kobura.Server.Web;

/// <summary>Sets who may use an action. Without the attribute every player may.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AllowAttribute(Who who) : Attribute
{
    public Who Who => who;
}

public enum Who
{
    Anyone,

    /// <summary>A device that may have no account yet.</summary>
    Device,

    Player,

    Moderator,
    Admin,
}
