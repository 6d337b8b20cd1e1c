namespace TobHelper;

/// <summary>Changes the colour that something is drawn with.</summary>
public static class GraphicsExtension
{
    extension(IHasLook graphic)
    {
        /// <param name="brightness">Of 1, the share that is left.</param>
        public void Darken(float brightness) => Multiply(graphic, brightness);

        /// <summary>Takes back <see cref="Darken"/>.</summary>
        public void Lighten(float brightness) => Multiply(graphic, 1 / brightness);
    }

    private static void Multiply(IHasLook graphic, float brightness) =>
        graphic.Look = graphic.Look with { Tint = graphic.Look.Tint * new Color(brightness, brightness, brightness) };
}
