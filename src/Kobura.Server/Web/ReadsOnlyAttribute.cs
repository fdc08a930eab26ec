namespace Kobura.Server.Web;

/// <summary>Marks an action that changes nothing, or saves its changes itself through <see cref="Data.Changes"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ReadsOnlyAttribute : Attribute;
