namespace Tarnel;

/// <summary>Where the files of a model belong, by its row.</summary>
public static class PathUtils
{
    /// <summary>Two levels above the model's source.</summary>
    public static string GetAssetBundlesRootPath(MasterModel model)
    {
        var hasModel = !string.IsNullOrEmpty(model.ModelFbxPath);
        if (hasModel && model.ModelType != ModelType.Character && !string.IsNullOrEmpty(model.TemplatePath))
            DefaultLogger.LogError("model fbxの強制差し替えは未対応");
        return Path.GetDirectoryName(Path.GetDirectoryName(hasModel ? model.ModelFbxPath : model.TemplatePath)) ?? "";
    }

    public static string GetOutputRootPath(MasterModel model) => GetAssetBundlesRootPath(model);

    public static string GetContentsRootPath(MasterModel model) =>
        GetOutputRootPath(model).Replace("AssetBundles", "Contents");

    public static string GetTimelineOutputPath(MasterModel model) => Path.Join(GetOutputRootPath(model), "Timeline");
    public static string GetModelPath(MasterModel model) => Path.Join(GetOutputRootPath(model), "Model");
    public static string GetAnimationPath(MasterModel model) => Path.Join(GetOutputRootPath(model), "Animation");
    public static string GetMaterialPath(MasterModel model) => Path.Join(GetModelPath(model), "Materials");
    public static string GetMaterialFileName(MasterModel model) => $"{model.Name}_Mat.mat";

    public static string GetMaterialFilePath(MasterModel model) =>
        Path.Join(GetMaterialPath(model), GetMaterialFileName(model));

    public static string GetTemplateOutputPath(MasterModel model)
    {
        var isNested = model.ModelType == ModelType.Character && !string.IsNullOrEmpty(model.TemplateId);
        return Path.Join(GetOutputRootPath(model), model.Name, isNested ? model.Name : null);
    }

    public static string GetOutputTemplateFileName(MasterModel model) => $"{model.Name}.xml";

    public static string GetTemplateOutputFilePath(MasterModel model) =>
        Path.Join(GetTemplateOutputPath(model), GetOutputTemplateFileName(model));
}
