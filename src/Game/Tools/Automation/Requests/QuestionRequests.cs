/*
 * Answers questions about the element that a request targets, without changing it except through a
 * method called by reflection. Each class picks a question and leaves the work to Element, then
 * wraps the result as text or as a JSON object. An unknown "attribute" or "type" throws, which
 * Server.Answer turns into an UnhandledError response.
 */
using System.Text.Json.Nodes;

namespace BobbleRally.Drov.Requests;

internal sealed class GetElementAttributeRequest(JsonObject data) : JobRequest(data)
{
    public override JobResponse Process() => new StringResponse(Text("attribute") switch
    {
        "name" => Element.GetName(Target),
        "className" => Element.GetClassName(Target),
        "displayed" => Answer(Element.DetermineDisplayed(Target)),
        "enabled" => Answer(Element.GetEnabled(Target)),
        "selected" => Answer(Element.GetSelected(Target)),
        _ => throw new InvalidOperationException("Unsupported element request"),
    });

    /// <summary>
    /// Lower case, where bool.ToString would give "True" and "False".
    /// </summary>
    private static string Answer(bool yes) => yes ? "true" : "false";
}

internal sealed class GetElementLocationRequest(JsonObject data) : JobRequest(data)
{
    public override JobResponse Process()
    {
        var (position, _) = Element.ConstructScreenRect(Target);
        // The casts cut towards zero, so -3.7 becomes -3. The rectangle is flat, so z is constant.
        return JSONResponse.FromObject(("x", (int)position.X), ("y", (int)position.Y), ("z", 0));
    }
}

internal sealed class GetElementSizeRequest(JsonObject data) : JobRequest(data)
{
    public override JobResponse Process()
    {
        var (_, size) = Element.ConstructScreenRect(Target);
        return JSONResponse.FromObject(("width", (int)size.X), ("height", (int)size.Y), ("depth", 0));
    }
}

/// <summary>Reads a public property of a component, or calls a public method without arguments. Tells, for example, how fast the vehicle is.</summary>
internal sealed class ElementReflectionRequest(JsonObject data) : JobRequest(data)
{
    /// <summary>
    /// A missing "name" is passed on as "".
    /// </summary>
    public override JobResponse Process() => new StringResponse(Text("type") switch
    {
        "property" => Element.ReflectProperty(Target, Text("name") ?? ""),
        "method0" => Element.ReflectMethod0(Target, Text("name") ?? ""),
        _ => throw new InvalidOperationException("Unsupported element request"),
    });
}
