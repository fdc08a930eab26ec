namespace Kobura.Server.Web;

/// <summary>Marks an action that changes nothing, or saves its changes itself. It runs without a transaction.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ReadsOnlyAttribute : Attribute;
