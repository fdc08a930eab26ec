/*
 * Carries one additional form field, which WebApi.Ask appends after the common fields.
 */
namespace Kobura.Stage;

public sealed record ExtraParam(string key, string value);
