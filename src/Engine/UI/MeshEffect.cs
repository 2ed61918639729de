namespace Tervik.Engine.UI;

/// <summary>Changes the mesh of the graphics on its object each time one is made. Effects act in the order of their components.</summary>
public abstract class MeshEffect : Component
{
    /// <summary>The graphic beside it.</summary>
    public Graphic? Graphic => Get<Graphic>();

    /// <summary>Called only for a mesh that holds vertices.</summary>
    public abstract void ModifyMesh(UIMesh mesh);

    protected internal override void OnEnable() => Graphic?.Redraw();
    protected internal override void OnDisable() => Graphic?.Redraw();
}
