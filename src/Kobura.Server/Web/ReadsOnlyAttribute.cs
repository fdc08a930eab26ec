namespace Kobura.Server.Web;

/// <summary>The action changes nothing, or makes its changes itself through <see cref="Data.Changes"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ReadsOnlyAttribute : Attribute;
