using Newtonsoft.Json.Linq;

namespace Sproutmere.Engine;

/// <summary>Lets designers state things once: an object that is "Like" another one takes over what it does not state itself.</summary>
internal static class Likeness
{
    /// <summary>The objects at a path may be like those that the file lists under "Ingredients".</summary>
    public static void UseIngredients<T>(JObject file, string path, RecordReader reader)
    {
        // They are read on their own, so that a fault in one is not told again for each object that uses it.
        var ingredients = (JObject?)file["Ingredients"]?.DeepClone() ?? [];
        file.Remove("Ingredients");
        foreach (var ingredient in ingredients.PropertyValues().OfType<JObject>())
            Inherit(ingredient, ingredients, reader);
        reader.Read<Dictionary<string, T>>(ingredients, "Ingredients.");

        foreach (var item in file.SelectTokens(path).OfType<JObject>())
            Inherit(item, ingredients, reader);
    }

    /// <summary>Completes an object from the one of its family that it is like.</summary>
    public static void Inherit(JObject child, JObject family, RecordReader reader)
    {
        if (!child.Remove("Like", out var like))
            return;

        if (family[$"{like}"] is not JObject model)
        {
            reader.Report($"{child.Path}.Like", $"There is no '{like}'.{Written.Suggest($"{like}", family.Properties().Select(model => model.Name))}");
            return;
        }

        Inherit(model, family, reader);
        var own = child.DeepClone();
        child.RemoveAll();
        Json.Merge(child, model);
        Json.Merge(child, (JObject)own);
    }
}
