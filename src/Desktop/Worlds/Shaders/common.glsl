uniform vec3 haze;
// Where it begins, one over its depth, and its largest share.
uniform vec3 hazeReach;

vec3 hazed(vec3 colour)
{
    float depth = 1.0 / gl_FragCoord.w;
    return mix(colour, haze, clamp((depth - hazeReach.x) * hazeReach.y, 0.0, hazeReach.z));
}
